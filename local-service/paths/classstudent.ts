import { type Action, Refused } from '../context'
import { editableClass } from '../rules/classes'
import { leaveClass, placesIn, readStudents } from '../rules/classStudents'
import { dayOf } from '../rules/days'

export default {
  /** Students come into a class today, each with the charge that the lessons consume. */
  addStudent({ classId, stuChargeList }, context) {
    const { store, now } = context
    const { id, orgId } = editableClass(context, classId)
    const joinDate = dayOf(now)
    const present = new Set(placesIn(store, id, joinDate).map(({ enrollId }) => enrollId))
    for (const student of readStudents(store, orgId, stuChargeList)) {
      if (!present.has(student.enrollId)) store.classStudents.add({ ...student, classId: id, joinDate })
    }
    return { result: true }
  },

  deletebyclassidandstuid({ classId, stuId }, context) {
    const { store, now } = context
    const ownClass = editableClass(context, classId)
    const place = placesIn(store, ownClass.id, dayOf(now)).find(
      ({ enrollId }) => store.enrollments.get(enrollId)?.stuId === Number(stuId),
    )
    if (!place) throw new Refused('该学员已不在本班级')
    leaveClass(store, place, ownClass, dayOf(now))
    return { result: true }
  },
} satisfies Record<string, Action>
