/*
 * Looks up possible duplicates before a student is entered, lists the enrolments whose isSpend is
 * unset, and links a class place to another charge. The two lists take their institution from
 * staffOf(orgId); the change goes by the class instead, through editableClass.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { wizardStudent } from '../../rows/wizards'
import { editableClass } from '../../rules/classes/classes'
import { linkPlace, placeOf, usableCharge } from '../../rules/fees/charges'
import { findDuplicates } from '../../rules/students/students'

export default {
  checkEntryStu: ({ orgId, stuName, phone }, { store, staffOf, now }) => ({
    entryStu: findDuplicates(store, staffOf(orgId).orgId, stuName, phone, dateToStr(now)),
  }),

  /** The latest first. */
  getNoChargeStudentList: ({ orgId }, { store, staffOf, now }) => ({
    stuLst: store.enrollments
      .where('orgId', staffOf(orgId).orgId)
      .map((enrollment) => wizardStudent(store, enrollment, dateToStr(now)))
      .filter(({ isSpend }) => !isSpend)
      .reverse(),
  }),

  changeClassCharge({ classId, chargeId, enrollId }, context) {
    const { store, now } = context
    const place = placeOf(store, enrollId, editableClass(context, classId).id, dateToStr(now))
    if (!place) throw new Refused('该学员已不在本班级')
    // usableCharge is evaluated before linkPlace is entered, so a charge on which it throws leaves
    // the place linked as before.
    linkPlace(store, place, usableCharge({ store, now }, enrollId, chargeId).id)
    return { result: true }
  },
} satisfies Actions<'enroll'>
