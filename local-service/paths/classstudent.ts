/*
 * Brings students into a class and takes them out of it, counting from today. Both actions get the
 * class from `editableClass` and leave the change itself to `joinClass` and `leaveClass`.
 */
import type { ReceivedOf } from '#contracts/index'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../context'
import { editableClass } from '../rules/classes/classes'
import { joinClass, leaveClass, placesIn, readStudents } from '../rules/classes/classStudents'

function studentsOf(sent: ReceivedOf<'/classstudent/addStudent'>) {
  // A `stuChargeList` is already in the wanted form. Type 1 brings several students without
  // charges; the other types bring one student, whose `spendId` becomes the `chargeId`.
  if ('stuChargeList' in sent) return sent.stuChargeList
  return sent.type === 1 ? sent.stuIdList.map((stuId) => ({ stuId })) : [{ stuId: sent.stuId, chargeId: sent.spendId }]
}

export default {
  /** Students come into a class today, each with the charge that the lessons consume. */
  addStudent(sent, context) {
    const { store, now } = context
    const ownClass = editableClass(context, sent.classId)
    if ('type' in sent && sent.type === 3) context.requireTag(ownClass.orgId, 'guanli_tag')
    const students = readStudents(store, ownClass, studentsOf(sent))
    if (!students.length) throw new Refused('请选择至少1个学员！')
    joinClass(store, ownClass, students, dateToStr(now))
    return { result: true }
  },

  deletebyclassidandstuid({ classId, stuId }, context) {
    const { store, now } = context
    const ownClass = editableClass(context, classId)
    // Places refer to enrollments, not students, so the student is matched through the enrollment.
    // One without a place today is refused.
    const place = placesIn(store, ownClass.id, dateToStr(now)).find(
      ({ enrollId }) => store.enrollments.get(enrollId)?.stuId === stuId,
    )
    if (!place) throw new Refused('该学员已不在本班级')
    leaveClass(store, place, ownClass, dateToStr(now))
    return { result: true }
  },
} satisfies Actions<'classstudent'>
