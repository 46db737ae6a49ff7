import { Refused } from '../context'
import type { Class, ClassStudent, Id } from '../records'
import type { Store } from '../store'
import { isTaught } from './ledger'

export const isPlaceOn = ({ leaveDate }: ClassStudent, day: string) => !leaveDate || leaveDate > day

/** The places that a class's students have from a day on. */
export const placesIn = (store: Store, classId: Id, day: string) =>
  store.classStudents.where('classId', classId).filter((place) => isPlaceOn(place, day))

/** Students as they are sent for a class: each with the charge that the lessons consume. */
export function readStudents(store: Store, orgId: Id, sent: { stuId: unknown; chargeId: unknown }[] = []) {
  return sent.map(({ stuId, chargeId }) => {
    const enrollment = store.enrollments.where('stuId', Number(stuId)).find((each) => each.orgId === orgId)
    const charge = store.charges.get(chargeId)
    if (!enrollment || charge?.enrollId !== enrollment.id) throw new Refused('所选学员的费用已不存在，请重新选择。')
    return { enrollId: enrollment.id, chargeId: charge.id }
  })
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
