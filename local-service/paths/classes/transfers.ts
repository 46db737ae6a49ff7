/*
 * Finds classes in an institution for one student and describes each with its course, teacher,
 * times and charge type. The enrolment is looked up first, because both the student's places and
 * the missed lessons hang on its id. These two lookups decide which classes are offered and later
 * supply the charge.
 */
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import type { Class } from '../../records'
import { teachingMode } from '../../rows/transfers'
import { unitPriceOf } from '../../rules/classes/courses'
import { transferringOrg } from '../../rules/classes/guests'
import { isMissed } from '../../rules/classes/transfers'
import { placeOf } from '../../rules/fees/charges'
import { enrollmentIn } from '../../rules/students/students'

export default {
  /** The classes in which a student has or missed lessons, or the other classes of a course; those that have ended last. */
  getclassesAACinfobystuIdandorgId({ orgId, stuId, classType, courseId, classId }, context) {
    const { store, now } = context
    const today = dateToStr(now)
    const { id: enrollId } = enrollmentIn(store, transferringOrg(context, orgId), stuId)
    const missed = store.studentAttendance
      .where('enrollId', enrollId)
      .filter((mark) => isMissed(mark) && !mark.isRemoved)
    const placeIn = ({ id }: Class) => placeOf(store, enrollId, id, today)
    // A mark knows only its class hour, so the class is reached through that. The mark itself is
    // returned because its chargeId is needed below.
    const missedIn = ({ id }: Class) =>
      missed.find(({ classhourId }) => store.classHours.get(classhourId)?.classId === id)
    const isOffered = (each: Class) =>
      classType === 2
        ? placeIn(each) || missedIn(each)
        : each.courseId === courseId && each.id !== classId && !placeIn(each)

    // False sorts as 0 and true as 1: with today at 2026/03/10, a class that ended on 03/09 goes
    // behind one that ends on 03/10. Classes on the same side keep their order.
    const classes = store.classes
      .where('orgId', orgId)
      .filter(isOffered)
      .sort((a, b) => Number(a.endDate < today) - Number(b.endDate < today))
    return {
      classesForAACList: classes.map((each) => {
        const course = store.courses.get(each.courseId)!
        // The charge is taken from the student's place, or else from the missed lesson, and with
        // neither the type is empty. Weekdays 一 and 三 are joined as 周一,周三.
        return {
          classId: each.id,
          className: each.name,
          picture: course.courseImg,
          ageMin: each.age[0],
          ageMax: each.age[1],
          teacherName: store.orgTeachers.get(each.mainTeachId)?.name ?? '',
          classModel: each.classModel,
          untimetableCodeList: each.courseTimes.map(({ startTime, endTime, week }) => ({
            startAndEnd: `${startTime}-${endTime}`,
            weekday: week.map((day) => `周${day}`).join(),
          })),
          chargeTpye: store.charges.get((placeIn(each) ?? missedIn(each))?.chargeId)?.type ?? '',
          coursePrice: unitPriceOf(store, course),
          courseName: course.name,
          courseType: teachingMode(course),
        }
      }),
    }
  },
} satisfies Actions<'classes'>
