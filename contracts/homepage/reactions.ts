import * as v from 'valibot'
import type { Remark } from '@/records/reactions'
import { writes } from '../contract'
import { count, flag, id, text } from '../fields'

export default {
  '/homepage/setLove': writes<unknown>()({ id, type: count, isLove: flag }),
  /** `remarkId` is the comment that is answered. */
  '/homepage/setRemark': writes<{ otherRemarks?: Remark[] }>()({
    id,
    type: count,
    comment: text,
    remarkId: v.optional(id),
  }),
  /** `id` is the comment's. */
  '/homepage/delRemark': writes<unknown>()({ id, contentId: id, type: count }),
}
