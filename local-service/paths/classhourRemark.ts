/*
 * Lets staff like and comment on the message published for a class hour. publishedMessage yields
 * both the post and the member, and the reaction is stored under that member's id, not under one
 * sent by the caller.
 */
import type { Actions } from '../context'
import { responses } from '../rows/responses'
import { addRemark, setLike } from '../rules/feed/responses'
import { publishedMessage } from '../rules/teaching/homework'

export default {
  setLove({ classhourId, isLove }, context) {
    const { post, member } = publishedMessage(context, classhourId)
    setLike(context.store, post.id, { orgTeacherId: member.id }, isLove, context.now)
    return true
  },

  setEvaluation({ classhourId, comment, id }, context) {
    const { post, member } = publishedMessage(context, classhourId)
    addRemark(context.store, post.id, { orgTeacherId: member.id }, { say: comment, remarkId: id }, context.now)
    // Read after the remark is stored, so the answer reflects it.
    return { othersRemarks: responses(context.store, post.id, member).othersRemarks }
  },
} satisfies Actions<'classhourRemark'>
