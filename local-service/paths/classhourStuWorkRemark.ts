/*
 * Handles likes and comments by staff on work that students handed in. Here id is the work itself
 * for a like or a comment, but the remark for a deletion; reviewerOf determines in whose name the
 * change is made.
 */
import { type Actions, Refused } from '../context'
import { responses } from '../rows/responses'
import { addRemark, removeOwnRemark, setLike } from '../rules/feed/responses'
import { reviewerOf } from '../rules/teaching/homework'
import { storedMediaIds } from '../rules/teaching/teaching'

export default {
  setZuoyeLove({ id, isLove }, context) {
    setLike(context.store, id, { orgTeacherId: reviewerOf(context, id).id }, isLove, context.now)
    return true
  },

  setZuoyeEvaluation({ id, comment = '', remarkId, commentAudio }, context) {
    const { store, now } = context
    const member = reviewerOf(context, id)
    // Without a recording the list is empty and audioId is undefined, which leaves a comment of
    // text alone.
    const [audioId] = storedMediaIds(store, member.orgId, commentAudio ? [commentAudio] : [])
    addRemark(store, id, { orgTeacherId: member.id }, { say: comment, audioId, remarkId, max: 600 }, now)
    return { otherRemarks: responses(store, id, member).othersRemarks }
  },

  delete({ id }, context) {
    const remark = context.store.remarks.get(id)
    if (!remark) throw new Refused('该评论已被删除')
    // The reviewer is looked up by the work the remark hangs on, since reviewerOf takes the id of
    // a work.
    removeOwnRemark(context.store, id, reviewerOf(context, remark.contentId))
    return true
  },
} satisfies Actions<'classhourStuWorkRemark'>
