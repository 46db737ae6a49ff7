/*
 * Stores the star rating that a teacher gives a student for a class hour, after checking the
 * caller, the student and the stars.
 */
import { type Actions, Refused } from '../context'
import { ratingsOf, reviewedHour } from '../rules/teaching/ratings'
import { summedUpEntry } from '../rules/teaching/works'

export default {
  createremarkinfo({ userId, classhourId, stuId, mark, comment }, context) {
    const { store, now } = context
    context.requireSelf(userId)
    const [hour, { id: orgTeacherId }] = reviewedHour(context, classhourId)
    const { enrollId } = summedUpEntry(store, hour, stuId)
    if (!mark) throw new Refused('请先选择星级')
    // Only the caller's own rating stands in the way; other teachers can still rate the same
    // student for this class hour.
    if (ratingsOf(store, hour, enrollId).some((rating) => rating.orgTeacherId === orgTeacherId)) {
      throw new Refused('您已评价过该学员')
    }
    store.studentRatings.add({ classhourId, enrollId, orgTeacherId, mark, comment, savedAt: now.getTime() })
    return { result: true }
  },
} satisfies Actions<'classhoursturemark'>
