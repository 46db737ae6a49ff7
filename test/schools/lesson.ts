import type { Store } from '#service/store'
import { aCharge, aClass, aClassHour, aClassStudent, aCourse, aMark, aStudent } from './builders'

/** The lesson of `aLesson` is under way, and no other of its teacher's is near. */
export const lessonTime = new Date('2026/12/16 10:30')

/**
 * A class of the sample teaching teacher with a lesson last week, one today and one next week. Of its students 安安 has
 * no leave left, and 晨晨 no class hour.
 */
export function aLesson(store: Store) {
  const teacher = store.orgTeachers.find(({ phone }) => phone === '13800000003')!
  const course = aCourse(store, { courseImg: '/course.png' })
  const ownClass = aClass(store, { name: '国画一班', courseId: course.id, mainTeachId: teacher.id })
  const [last, hour, next] = ['2026/12/09', '2026/12/16', '2026/12/23'].map((date) =>
    aClassHour(store, { classId: ownClass.id, date, startTime: '10:00', endTime: '11:00' }),
  )
  const students = ['安安', '贝贝', '晨晨'].map((name) => aStudent(store, name))
  const charges = [{ leaveTimes: '1' }, {}, { buyHours: 1 }].map((terms, index) => {
    const enrollId = students[index].id
    const charge = aCharge(store, { enrollId, courseId: course.id, ...terms })
    aClassStudent(store, { classId: ownClass.id, enrollId, chargeId: charge.id })
    return charge
  })
  aMark(store, { classhourId: last.id, enrollId: students[0].id, chargeId: charges[0].id, state: '请假', hours: 0 })
  aMark(store, { classhourId: last.id, enrollId: students[2].id, chargeId: charges[2].id })
  return { teacher, ownClass, last, hour, next, students, charges }
}
