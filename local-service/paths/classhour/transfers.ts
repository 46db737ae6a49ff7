/*
 * Finds the class hours of one class that fit a student's transfer within a period. The student's
 * enrollment is determined first, because each hour is then judged by the entry that enrollment
 * has in it. The hour being left also supplies the charge to show for hours where the student has
 * no entry yet.
 */
import { slashed, weekdayNumber } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { transferringOrg } from '../../rules/classes/guests'
import { lessonsOf } from '../../rules/classes/schedule'
import { entryIn, isMissed } from '../../rules/classes/transfers'
import { enrollmentIn } from '../../rules/students/students'

export default {
  /** The class hours that a student can leave or visit, with the last day of the charge that would pay for the visit. */
  getclasshourbyclassIdforchangeclasshour({ classId, stuId, classhourType, classhourIdBefore, ...period }, context) {
    const { store, now } = context
    const ownClass = store.classes.get(classId)
    if (!ownClass) throw new Refused('该班级已被删除')
    const { id: enrollId } = enrollmentIn(store, transferringOrg(context, ownClass.orgId), stuId)
    // Both bounds are brought to the slashed form so that they compare as text with the lesson
    // dates; the first and the last day are included.
    const [first, last] = [period.startTime, period.endTime].map(slashed)
    const source = store.classHours.get(classhourIdBefore)
    // Stays undefined when the hour being left is not found; the end date of the charge is then
    // empty for hours without an entry.
    const left = source && entryIn(store, source, enrollId)

    // Type 2 keeps the hours the student has missed, any other type those where he has no entry.
    // An hour's own entry takes precedence over the one being left when the charge is looked up. A
    // lesson that ends at 11:00 counts as over from 11:00 exactly.
    return {
      auditionClasshourList: lessonsOf(store, ownClass)
        .filter(({ date }) => first <= date && date <= last)
        .map((hour) => ({ ...hour, entry: entryIn(store, hour, enrollId) }))
        .filter(({ entry }) => (classhourType === 2 ? entry && isMissed(entry) : !entry))
        .map(({ id, date, startTime, endTime, entry }) => ({
          classhourId: id,
          classhourDate: date,
          weekday: weekdayNumber(date),
          classhourDuration: `${startTime}-${endTime}`,
          isOver: new Date(`${date} ${endTime}`) <= now,
          chargeclassEndDate: store.charges.get((entry ?? left)?.chargeId)?.endDate ?? '',
          className: ownClass.name,
          teacherAliasName: store.orgTeachers.get(ownClass.mainTeachId)?.aliasname ?? '',
          coursePicture: store.courses.get(ownClass.courseId)!.courseImg,
        })),
    }
  },
} satisfies Actions<'classhour'>
