/*
 * Tells whether an organisation uses the headquarters system, and clears the courseware of a class
 * hour.
 */
import { type Actions, Refused } from '../context'
import { attendedHour } from '../rules/attendance'

export default {
  getIsHeadquarters({ orgId }, { store, memberOf }) {
    const member = memberOf(orgId)
    const { coursewareTeacherIds } = store.orgs.get(member.orgId)!
    // An empty list still counts as using the system, but grants nobody; only a missing list gives
    // false for both.
    return { result: coursewareTeacherIds !== undefined, grant: coursewareTeacherIds?.includes(member.id) ?? false }
  },

  setClasshourHeadquartersLesson({ classhourId, lessonId }, context) {
    const [hour] = attendedHour(context, classhourId)
    if (lessonId !== '') throw new Refused('该课件不存在')
    hour.lessonId = undefined
    return { result: true }
  },
} satisfies Actions<'headquarters'>
