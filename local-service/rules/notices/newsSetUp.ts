import { type NewsSetUp, newsSwitches } from '@/records/newsSetUp'
import type { OrgTeacher } from '../../records'

/** Every switch is on until the member turns it off. */
export const newsSetUpOf = (member: OrgTeacher): NewsSetUp => ({
  absenceNotification: true,
  parentLeave: true,
  stuSpendWarn: true,
  orderCourseRemind: true,
  parentFeedback: true,
  taskTimeout: true,
  ...member.newsSetUp,
})

/** Messages of a category that is switched off come into the centre without a push. */
export const isMuted = (member: OrgTeacher, category: string) =>
  Object.entries(newsSwitches).some(([name, field]) => name === category && !newsSetUpOf(member)[field])
