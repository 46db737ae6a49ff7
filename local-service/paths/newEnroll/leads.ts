/*
 * Answers three questions about an institution's enrollments: the counts on the recruitment home
 * page, the filtered list of 潜在 students, and one page of the 流失 ones. Every answer starts from
 * studentsIn, which passes the institution through memberOf and keeps the enrollments in one
 * state. lostIn narrows that to a span of days and serves both the home count and the run-off
 * list, so the two follow the same day rule.
 */
import type { FollowStage } from '@/records/leads'
import type { ChargeState } from '@/records/student'
import { dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Enrollment, Id } from '../../records'
import { lostAt, potentialRow, runOffRow } from '../../rows/leads'
import { statesOf } from '../../rules/fees/chargeStates'
import { stageOf, trialLessonsOf } from '../../rules/recruitment/leads'
import { labelsOf, runOffTagOf } from '../../rules/students/followUp'
import { inOrder, isFound, isOfAge, studentsFor } from '../../rules/students/studentLists'

const studentsIn = ({ store, now, memberOf }: Context, orgId: Id, state: Enrollment['state']) =>
  studentsFor(store, memberOf(orgId), dateToStr(now)).filter((each) => each.state === state)

/** Both days count whole. */
function lostIn(context: Context, orgId: Id, first?: Date, last?: Date) {
  // Days are compared as year-first text, not as instants, so a student lost late in the evening
  // of the last day still counts. A bound that is left out doesn't limit its side.
  return studentsIn(context, orgId, '流失').filter((each) => {
    const day = dateToStr(lostAt(each))
    return (!first || day >= dateToStr(first)) && (!last || day <= dateToStr(last))
  })
}

export default {
  // The request names only the teacher's place, so the institution is looked up from it; an
  // unknown place is refused before anything is counted.
  getEnrollHomeInfo({ orgTeacherId }, context) {
    const { store, now } = context
    const orgId = store.orgTeachers.get(orgTeacherId)?.orgId
    if (!orgId) throw new Refused('您不是该机构的老师')
    const stages = studentsIn(context, orgId, '潜在').map(({ id }) => stageOf(store, id))
    const charges = studentsIn(context, orgId, '在读').map(({ id }) => statesOf(store, id, dateToStr(now)))
    const inStage = (stage: FollowStage) => stages.filter((each) => each === stage).length
    // Counts students, not charges: two charges in the same state count once, but a student whose
    // charges are in different states adds to several of the warning numbers.
    const warnedOf = (state: ChargeState) =>
      charges.filter((own) => own.some(({ states }) => states.includes(state))).length
    // The run-off count starts on the first day of the month two months back. In January 2027 the
    // month index is 0 - 2 = -2, which Date turns into 1 November 2026.
    return {
      potentialStuNum: stages.length,
      inReadstuNum: charges.length,
      runOffStuNum: lostIn(context, orgId, new Date(now.getFullYear(), now.getMonth() - 2), now).length,
      waitFollowStu: inStage('待预约'),
      appointFollowStu: inStage('已预约'),
      hasClassFollowStu: inStage('已试课'),
      payNoEnoughNum: warnedOf('缴费不足'),
      willFinishNum: warnedOf('即将到期'),
      hasFinishNum: warnedOf('已经结束'),
      arrearageNum: warnedOf('已经欠费'),
      newStuQRCodeTemplate: 'default',
    }
  },

  /** Course, class and time have to hold for one and the same trial lesson. */
  getPotentialStuList(sent, context) {
    const { store } = context
    context.requireOwnPlace(sent.orgTeacherId)
    const today = dateToStr(context.now)
    const { enrollStatus, stuLabel, testCourseIdList, testClassIdList, testminTime, testmaxTime } = sent
    // A student without trial lessons never satisfies hasTrial, so it may be asked only when at
    // least one trial filter is set.
    const asksForTrial = testCourseIdList.length || testClassIdList.length || testminTime || testmaxTime
    // An empty lower bound lets every date through in a text comparison, but an empty upper bound
    // would let none through, so only the upper one is tested for being set.
    const hasTrial = ({ id }: Enrollment) =>
      trialLessonsOf(store, id).some(
        ({ date, ownClass }) =>
          (!testCourseIdList.length || testCourseIdList.includes(ownClass.courseId)) &&
          (!testClassIdList.length || testClassIdList.includes(ownClass.id)) &&
          date >= testminTime &&
          (!testmaxTime || date <= testmaxTime),
      )
    const leads = studentsIn(context, sent.orgId, '潜在').filter(
      (each) =>
        isFound(store, each, sent.searchName) &&
        isOfAge(store, each, sent.age, today) &&
        (enrollStatus === '不限' || stageOf(store, each.id) === enrollStatus) &&
        (!stuLabel || labelsOf(store, each).includes(stuLabel)) &&
        (!asksForTrial || hasTrial(each)),
    )
    const potentialStuInfoList = inOrder(store, leads, sent.orderType).map((each) => potentialRow(store, each, today))
    return { wholeNum: leads.length, potentialStuInfoList }
  },

  // A runOffTag of null means no filter, while an empty one asks for the students under 无标签.
  getRunOffStuList({ orgId, startDate, endDate, searchName, runOffTag, orderType, page, num, orgTeacherId }, context) {
    const { store, now } = context
    context.requireOwnPlace(orgTeacherId)
    const lost = lostIn(context, orgId, startDate, endDate)
      .filter((each) => isFound(store, each, searchName))
      .filter((each) => runOffTag === null || runOffTagOf(store, each) === (runOffTag || '无标签'))
      .sort((a, b) => lostAt(a) - lostAt(b))
    if (orderType === '流失时间倒序') lost.reverse()
    // Pages count from 1: page 2 with num 10 shows the indexes 10 to 19. Sorting comes before the
    // cut, and wholeNum counts the list before it.
    const shown = lost.slice((page - 1) * num, page * num)
    return { wholeNum: lost.length, enrollRunOffInfo: shown.map((each) => runOffRow(store, each, dateToStr(now))) }
  },
} satisfies Actions<'newEnroll'>
