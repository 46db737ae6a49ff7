/*
 * Lists a student's lessons in a class, each with a code for his attendance. The class leads to
 * the institution, and the institution to the student's enrollment, by which his entries are
 * picked from those expected in each lesson. A charge, if named, has to belong to this enrollment.
 */
import type { AttendanceCode } from '@/records/classAttendance'
import { dashed } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { timeSpan } from '../../rows/attendance'
import { lessonsOf } from '../../rules/classes/schedule'
import { type Entry, expectedIn, isTaught } from '../../rules/fees/ledger'

function codeOf({ state, parentAnswer }: Entry): AttendanceCode {
  // The parent's answer counts only until attendance is handled: a student who was announced as
  // coming but marked 旷课 gets 2, not 5.
  if (state !== '未处理') return ({ 出勤: 1, 旷课: 2, 请假: 3 } as const)[state]
  if (!parentAnswer) return 4
  return parentAnswer.comes ? 5 : 6
}

export default {
  /** With a charge, only the lessons that took class hours from it. */
  classhourCompleteSituation({ classId, stuId, spendId }, { store, staffOf }) {
    const ownClass = store.classes.get(classId)
    if (!ownClass) throw new Refused('该班级已被删除')
    const { orgId } = staffOf(ownClass.orgId)
    const enrollment = store.enrollments.where('stuId', stuId).find((each) => each.orgId === orgId)
    if (!enrollment) throw new Refused('学员不存在')
    const charge = store.charges.get(spendId)
    // A `spendId` that leads to no charge is refused too, instead of being treated as if none had
    // been sent.
    if (spendId !== undefined && charge?.enrollId !== enrollment.id) throw new Refused('费用不存在')

    // Without a charge, all of the student's entries are shown except those labelled 预约试课.
    const isShown = (entry: Entry) =>
      entry.enrollId === enrollment.id &&
      (charge ? entry.chargeId === charge.id && isTaught(entry) : entry.label !== '预约试课')
    const teacher = store.orgTeachers.get(ownClass.mainTeachId)?.aliasname
    // A missing course or teacher drops out of `info` without leaving a stray separator; the ages
    // 4 and 6 read 4-6岁.
    return {
      couresName: ownClass.name,
      info: [store.courses.get(ownClass.courseId)?.name, teacher, `${ownClass.age.join('-')}岁`]
        .filter(Boolean)
        .join(' | '),
      chargeInfo: charge && `${charge.name}（${charge.type}）`,
      courseMinusNum: ownClass.courseMinusNum,
      courseLists: lessonsOf(store, ownClass).flatMap((hour) =>
        expectedIn(store, hour)
          .filter(isShown)
          .map((entry) => ({
            classhourId: hour.id,
            time: `${dashed(hour.date)}-${timeSpan(hour)}`,
            courseType: codeOf(entry),
          })),
      ),
    }
  },
} satisfies Actions<'classstudent'>
