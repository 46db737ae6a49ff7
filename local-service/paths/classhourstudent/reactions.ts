/*
 * Shows and stores reactions of staff to the published work of one student in a class hour. Each
 * method finds the post through publishedWork, from the hour and the student, and works on the
 * post's id from there on. Likes and comments are recorded for the member that the same call
 * returns.
 */
import type { Actions } from '../../context'
import { remarkDetail } from '../../rows/homework'
import { responses } from '../../rows/responses'
import { addRemark, setLike } from '../../rules/feed/responses'
import { publishedWork } from '../../rules/teaching/homework'
import { studentOf } from '../../rules/teaching/works'

export default {
  getEvaluationInfo({ classhourId, stuId }, context) {
    const { post, member } = publishedWork(context, classhourId, stuId)
    // The student's name is derived from the post itself, not from the stuId that was sent.
    return { ...remarkDetail(context.store, post, member), stuName: studentOf(context.store, post).name }
  },

  setLove({ classhourId, stuId, isLove }, context) {
    const { post, member } = publishedWork(context, classhourId, stuId)
    setLike(context.store, post.id, { orgTeacherId: member.id }, isLove, context.now)
    return true
  },

  setEvaluation({ classhourId, stuId, comment, id }, context) {
    const { post, member } = publishedWork(context, classhourId, stuId)
    addRemark(context.store, post.id, { orgTeacherId: member.id }, { say: comment, remarkId: id }, context.now)
    // Built after the comment is saved, so the caller can replace the list shown without asking
    // again.
    return { othersRemarks: responses(context.store, post.id, member).othersRemarks }
  },
} satisfies Actions<'classhourstudent'>
