import * as v from 'valibot'
import { reads, sets } from './contract'
import { count, flag, id, text } from './fields'

/** A record is named as an item of the feed, or by its class hour: the class message, or a student's works. */
const byItem = { contentId: id, type: count }
const byClasshour = { classhourId: id, isHomework: flag, stuId: v.optional(id) }

export default {
  '/userShareLink/getREShare': sets<unknown, 'anyReply'>()(
    v.union([v.strictObject({ ...byItem, shareTitle: v.optional(text) }), v.strictObject(byClasshour)]),
  ),
  /** The first flag of `shareType` says whether the teacher's comment is shown with the works. */
  '/userShareLink/getRESharePublicId': reads<{ publicId: string; shareImgUrl: string }>()(
    v.union([
      v.strictObject(byItem),
      v.strictObject({ ...byClasshour, shareType: v.optional(v.picklist(['1-1-1-1', '0-1-1-1'])) }),
    ]),
  ),
}
