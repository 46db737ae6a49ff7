/*
 * Reads one page of an institution's media of type 4; `orgMedias` may be absent.
 */
import * as v from 'valibot'
import { reads } from '../contract'
import { count, id } from '../fields'

export default {
  '/orgmedia/getbyorgid': reads<{ orgMedias?: { mediaLink: string }[] }>()({
    orgId: id,
    mediaType: v.literal(4),
    page: count,
    num: count,
  }),
}
