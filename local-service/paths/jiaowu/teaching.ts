/*
 * Sums up what has been done for a lesson, and gives and sets an organisation's teaching settings.
 * The summary is put together from the stored messages, homework and hand-ins at each request, so
 * it needs no upkeep when these change. Of the settings only the two supervision duties are
 * stored; the rest are fixed values.
 */
import type { Actions } from '../../context'
import { summaryStudent } from '../../rows/teaching'
import { managerTags } from '../../rules/staff/rights'
import { attendedHour } from '../../rules/teaching/attendance'
import { dutiesOf, summedUpIn } from '../../rules/teaching/teaching'

export default {
  getClasshourSummary({ classhourId }, context) {
    const { store } = context
    const [hour] = attendedHour(context, classhourId)
    // Only the first homework of a lesson is looked at. If there is none, it counts as unpublished
    // with 0 hand-ins.
    const homework = store.homework.where('classhourId', hour.id).at(0)
    return {
      theme: hour.theme,
      summaryComment: hour.notes ?? '',
      isClassPublished: store.classMessages.where('classhourId', hour.id).length > 0,
      isZuoYePublished: homework !== undefined,
      zuoYeCompletion: homework ? store.handIns.where('homeworkId', homework.id).length : 0,
      stuList: summedUpIn(store, hour).map((entry) => summaryStudent(store, hour, entry)),
    }
  },

  /** Every institution's pages have the standard look. */
  getOrgShareSet({ orgId }, { memberOf }) {
    memberOf(orgId)
    return {
      bgColor: '#f3faf7',
      topBanner: '/storage/app/share/banner.png',
      topTextColor: '#14483d',
      buttonColor: '#087a62',
      orgCard: '/storage/app/share/card.png',
    }
  },

  getJiaoxueSetup({ orgId }, { store, memberOf }) {
    return { isReduceHour: true, ...dutiesOf(store.orgs.get(memberOf(orgId).orgId)!) }
  },

  /** The attendance always counts. */
  setJiaoxueSetup({ orgId, isCourseFront, isCourseAfter }, { store, requireTag }) {
    requireTag(orgId, 'jiaowu_all_tag', ...managerTags)
    // The whole object is replaced, so both values have to be sent each time. The check of the
    // tags must come first, as it guards the change.
    store.orgs.get(orgId)!.supervision = { isCourseFront, isCourseAfter }
    return true
  },
} satisfies Actions<'jiaowu'>
