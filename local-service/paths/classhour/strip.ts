import { addDays, dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { teachingRow } from '../../rows/teaching'
import { isTaughtBy } from '../../rules/classes/classes'
import { lessonsOf } from '../../rules/classes/schedule'
import { viewedCourses } from '../../rules/teaching/headquarters'
import { isSignedIn } from '../../rules/teaching/teacherAttendance'

/** How many days the strip reaches back and ahead. */
const reach = 90

export default {
  /** The lessons of the caller's own classes, and those in which he stands in, in the order of time. */
  getJiaoxueScrollList({ teacherId, orgId }, { store, requireTag, now }) {
    const member = requireTag(orgId, 'jiaoxue_tag')
    if (teacherId !== member.id) throw new Refused('只能查看自己的课时')
    const [first, last] = [-reach, reach].map((days) => addDays(dateToStr(now), days))
    const rows = store.classes
      .where('orgId', member.orgId)
      .flatMap((ownClass) =>
        lessonsOf(store, ownClass)
          .filter((hour) => isTaughtBy(ownClass, member) || isSignedIn(store, hour, member))
          .map((hour) => teachingRow(hour, ownClass, now)),
      )
      .filter(({ classDate }) => first <= classDate && classDate <= last)
      .sort((a, b) => a.classDate.localeCompare(b.classDate) || a.timeDuration.localeCompare(b.timeDuration))
    return {
      appointDateTeacherClasshourList: rows,
      hasHeadquartersLesson: viewedCourses(store, member).length > 0,
    }
  },
} satisfies Actions<'classhour'>
