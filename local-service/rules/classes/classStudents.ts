import { Refused } from '../../context'
import type { Class, ClassStudent, Id } from '../../records'
import type { Store } from '../../store'
import { isTaught } from '../fees/ledger'

export const isPlaceOn = ({ leaveDate }: ClassStudent, day: string) => !leaveDate || leaveDate > day

/** The places that a class's students have from a day on. */
export const placesIn = (store: Store, classId: Id, day: string) =>
  store.classStudents.where('classId', classId).filter((place) => isPlaceOn(place, day))

/** Students as they are sent for a class, each with the charge that the lessons consume: unless named, one of its course. */
export function readStudents(
  store: Store,
  { orgId, courseId }: Pick<Class, 'orgId' | 'courseId'>,
  sent: { stuId: Id; chargeId?: Id }[],
) {
  return sent.map(({ stuId, chargeId }) => {
    const enrollment = store.enrollments.where('stuId', stuId).find((each) => each.orgId === orgId)
    if (!enrollment) throw new Refused('所选学员已不在该机构，请重新选择。')
    const charges = store.charges.where('enrollId', enrollment.id).filter(({ closedAs }) => !closedAs)
    const charge = charges.findLast((each) =>
      chargeId === undefined ? each.courseId === courseId : each.id === chargeId,
    )
    if (chargeId !== undefined && !charge) throw new Refused('所选学员的费用已不存在，请重新选择。')
    return { enrollId: enrollment.id, chargeId: charge?.id }
  })
}

/** Those who aren't in the class yet have a place in it from the day on. */
export function joinClass(
  store: Store,
  { id: classId }: Class,
  students: Pick<ClassStudent, 'enrollId' | 'chargeId'>[],
  joinDate: string,
): void {
  const present = new Set(placesIn(store, classId, joinDate).map(({ enrollId }) => enrollId))
  for (const student of students) {
    if (!present.has(student.enrollId)) store.classStudents.add({ ...student, classId, joinDate })
    present.add(student.enrollId)
  }
}

/** The student has attended up to the day before; what was planned with him from this day on is gone. */
export function leaveClass(store: Store, place: ClassStudent, ownClass: Class, day: string): void {
  if (place.joinDate >= day) store.classStudents.remove(place.id)
  else place.leaveDate = day
  for (const { id } of store.classHours.where('classId', ownClass.id).filter(({ date }) => date >= day)) {
    for (const mark of store.studentAttendance.where('classhourId', id)) {
      if (mark.enrollId === place.enrollId && !mark.label && !isTaught(mark)) store.studentAttendance.remove(mark.id)
    }
  }
}
