/*
 * Lists classes with their class hours for a teacher or a manager, who differ in how the classes
 * are picked. The teacher's come from isTaughtBy, the manager's from looksAfter; reviewedClasses
 * then takes the search and shapes both answers.
 */
import { type Actions, Refused } from '../../context'
import { reviewedClasses } from '../../rows/works'
import { isTaughtBy, looksAfter } from '../../rules/classes/classes'
import { placesOf } from '../../rules/staff/members'
import { managerTags } from '../../rules/staff/rights'

export default {
  /** In the institution that the teacher has signed in to. */
  getclassinfoandclasshourinfolistbyclassidforteacher({ teacherId, ...search }, { store, now, user, teacher }) {
    if (teacherId !== teacher?.id) throw new Refused('不能代替其他用户操作')
    // Without a current institution each orgId is compared with itself, so the teacher's places in
    // all institutions count.
    const own = placesOf(store, teacher)
      .filter(({ orgId }) => orgId === (user.currentOrgId ?? orgId))
      .flatMap((member) => store.classes.where('orgId', member.orgId).filter((each) => isTaughtBy(each, member)))
    return { classAndClasshourInfoList: reviewedClasses(store, own, search, now) }
  },

  getclassinfoandclasshourinfolistbyclassidformanager({ orgId, ...search }, { store, now, requireTag }) {
    const member = requireTag(orgId, 'jiaowu_tag', ...managerTags)
    const classes = store.classes.where('orgId', orgId).filter((each) => looksAfter(member, each))
    return { classAndClasshourInfoList: reviewedClasses(store, classes, search, now) }
  },
} satisfies Actions<'classes'>
