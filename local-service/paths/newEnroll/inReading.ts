/*
 * Lists the current students of an institution by many filters, and supplies the courses and
 * classes to filter by. One predicate, built by filterOf, serves both the list and the single row,
 * so a client that refreshes one student learns whether he still belongs in the list. Filtering
 * comes first, then the order, then the page.
 */
import type { ReceivedOf } from '#contracts/index'
import type { Comparison } from '@/records/student'
import { dateToStr } from '@/service/values/days'
import type { Actions, Context } from '../../context'
import type { Enrollment } from '../../records'
import { inReadRow } from '../../rows/students'
import { classChoice } from '../../rows/wizards'
import { statesOf } from '../../rules/fees/chargeStates'
import { balanceOf } from '../../rules/fees/ledger'
import { labelsOf, parentsOf, studyingPlaces } from '../../rules/students/followUp'
import { inOrder, isFound, isOfAge, maySee } from '../../rules/students/studentLists'
import { ownEnrollment } from '../../rules/students/students'

type Question = ReceivedOf<'/newEnroll/getInReadStuList'>

/**
 * A comparison other than 大于 and 小于 means equality. Dates are compared as text, so 2026/12/18 is
 * less than 2027/01/01.
 */
const compares = <Value>(value: Value, comparison: Comparison, other: Value) =>
  comparison === '大于' ? value > other : comparison === '小于' ? value < other : value === other

/** Tells whether a student stands in the list; a condition on charges has to hold for one of the valid ones. */
function filterOf(sent: Question, { store, now, memberOf }: Context) {
  // Membership is settled once here, before any student is looked at.
  const member = memberOf(sent.orgId)
  const today = dateToStr(now)
  const { searchName, parentState, chargeStatus, classStatus, testClassIdList, courseId, stuLabel } = sent
  const { remainType, remainNum, endType, endTime } = sent

  return (enrollment: Enrollment) => {
    if (enrollment.state !== '在读') return false
    if (!maySee(store, member, enrollment, today)) return false
    const parents = parentsOf(store, enrollment)
    const places = studyingPlaces(store, enrollment.id, today)
    // A function, so that charges are worked out only when a filter asks for them and the
    // conditions before it have held.
    const charges = () => statesOf(store, enrollment.id, today)
    // Each filter has a neutral value that lets everyone pass. A student without parents counts as
    // not activated. The charge filters are tested one by one, so a course and an end date may be
    // met by two different charges. Only charges by hours are compared by what remains, and a
    // charge without an end date never meets a date filter.
    return (
      isOfAge(store, enrollment, sent.age, today) &&
      isFound(store, enrollment, searchName) &&
      (!parentState.endsWith('激活') || !!parents[0]?.isActive === (parentState === '已激活')) &&
      (!classStatus || places.length > 0 === (classStatus === '已分班')) &&
      (!testClassIdList.length || places.some(({ classId }) => testClassIdList.includes(classId))) &&
      (!stuLabel || labelsOf(store, enrollment).includes(stuLabel)) &&
      (!courseId || charges().some(({ charge }) => charge.courseId === courseId)) &&
      (chargeStatus === '缴费状态' || charges().some(({ states }) => states.includes(chargeStatus))) &&
      (remainType === '不限' ||
        charges().some(
          ({ charge }) =>
            charge.type === '按课时缴费' && compares(balanceOf(store, charge).left, remainType, remainNum),
        )) &&
      (endType === '不限' ||
        !endTime ||
        charges().some(({ charge }) => charge.endDate && compares(charge.endDate, endType, endTime)))
    )
  }
}

export default {
  getInReadStuList(sent, context) {
    const { store, now } = context
    context.requireOwnPlace(sent.enrollTeacherId)
    const { orgId, orderType, page, num } = sent
    const students = inOrder(store, store.enrollments.where('orgId', orgId).filter(filterOf(sent, context)), orderType)
    // Pages count from 1: page 2 with 50 per page takes the 51st to the 100th. The total is taken
    // before this cut.
    const shown = students.slice((page - 1) * num, page * num)
    return { wholeNum: students.length, enrollInReadInfo: shown.map((each) => inReadRow(store, each, dateToStr(now))) }
  },

  getThisInReadStuInfo(sent, context) {
    context.requireOwnPlace(sent.enrollTeacherId)
    const enrollment = ownEnrollment(context, sent.enrollId)
    const isInThisList = filterOf(sent, context)(enrollment)
    return { ...inReadRow(context.store, enrollment, dateToStr(context.now)), isInThisList }
  },

  getCourseClassModalFitter({ orgId }, { store, now, memberOf }) {
    memberOf(orgId)
    // A class that ends today still counts as running.
    const running = store.classes.where('orgId', orgId).filter(({ endDate }) => endDate >= dateToStr(now))
    // A course without running classes is still listed, with an empty class list. An age of 4 and
    // 6 is shown as 4-6岁.
    return {
      result: store.courses.where('orgId', orgId).map(({ id, name, age, courseImg }) => ({
        testCourseId: id,
        testCourseName: name,
        testCourseage: `${age.join('-')}岁`,
        testCourseLogo: courseImg,
        testCourseClassList: running.filter(({ courseId }) => courseId === id).map((each) => classChoice(store, each)),
      })),
    }
  },
} satisfies Actions<'newEnroll'>
