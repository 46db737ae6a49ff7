/*
 * Records likes and remarks on feed items. Each action first gets the member through feedItem, so
 * a reaction is stored under the caller's own place and not under an id from the request.
 */
import type { Actions } from '../../context'
import { responses } from '../../rows/responses'
import { feedItem } from '../../rules/feed/feed'
import { addRemark, removeOwnRemark, setLike } from '../../rules/feed/responses'

export default {
  setLove({ id, type, isLove }, context) {
    const { member } = feedItem(context, id, type)
    setLike(context.store, id, { orgTeacherId: member.id }, isLove, context.now)
    return true
  },

  setRemark({ id, type, comment, remarkId }, context) {
    const { store, now } = context
    const { member } = feedItem(context, id, type)
    addRemark(store, id, { orgTeacherId: member.id }, { say: comment, remarkId }, now)
    // Read after the remark is added, so the answer already contains it.
    return { otherRemarks: responses(store, id, member).othersRemarks }
  },

  delRemark({ id, contentId, type }, context) {
    // Here id is the remark's and contentId the item's, unlike in the two actions above.
    removeOwnRemark(context.store, id, feedItem(context, contentId, type).member)
    return true
  },
} satisfies Actions<'homepage'>
