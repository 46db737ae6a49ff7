/*
 * Sets a like on a work, and adds or deletes comments on it; `id` and `type` together point at the
 * work.
 */
import * as v from 'valibot'
import type { Remark } from '@/records/reactions'
import { adds, sets } from '../contract'
import { count, flag, id, text } from '../fields'

/**
 * `isLove` carries the wanted state, not a toggle. When a comment is deleted, the work's id moves
 * to `contentId`.
 */
export default {
  '/homepage/setLove': sets<unknown, 'truthyReply'>()({ id, type: count, isLove: flag }),
  /** `remarkId` is the comment that is answered. */
  '/homepage/setRemark': adds<{ otherRemarks?: Remark[] }, 'truthyReply'>()({
    id,
    type: count,
    comment: text,
    remarkId: v.optional(id),
  }),
  /** `id` is the comment's. */
  '/homepage/delRemark': sets<unknown, 'truthyReply'>()({ id, contentId: id, type: count }),
}
