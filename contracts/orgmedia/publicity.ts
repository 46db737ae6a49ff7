/*
 * Stores an institution's pictures as one list.
 */
import * as v from 'valibot'
import { sets } from '../contract'
import { dateTime, id, orEmpty, text } from '../fields'

/**
 * Being strict, it fails on any key not named here. Each picture carries `orgId` itself, besides
 * the one next to the list.
 */
const photo = v.strictObject({
  id: v.literal(''),
  mediaId: v.literal(''),
  mediaType: v.literal(1),
  orgId: id,
  mediaLink: text,
  teacherId: orEmpty(id),
  mediaName: text,
  uploadTime: dateTime,
})

export default {
  /** Replaces all the pictures of the institution's rooms. */
  '/orgmedia/updateorgmedia': sets<unknown, 'anyReply'>()({ orgMediaList: v.array(photo), orgId: id }),
}
