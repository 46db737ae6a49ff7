/*
 * Returns a class hour's students for review, with reviewedHour resolving the hour and
 * classhourStudents building the rows.
 */
import type { Actions } from '../../context'
import { classhourStudents } from '../../rows/works'
import { reviewedHour } from '../../rules/teaching/ratings'

export default {
  getclasshourinfoandstulistbyclasshouridandstuid({ classhourId }, context) {
    const [hour] = reviewedHour(context, classhourId)
    return { classhourInfoAndStuList: classhourStudents(context.store, hour) }
  },
} satisfies Actions<'classhour'>
