/*
 * Lists, shows, creates and changes the courses of an organisation. Creating and updating share
 * checkCourse, which throws at the first problem, so they store nothing until it has returned.
 * Empty counts are turned into undefined both for the check and for storing. Once a course is paid
 * for, its price standard is fixed.
 */
import type { ReceivedOf } from '#contracts/index'
import { firstLevel, subjectTable } from '@/service/reference/subjectTable'
import { type Actions, Refused } from '../../context'
import type { Course } from '../../records'
import { courseRow, courseRows } from '../../rows/courses'
import { canDeleteCourse, courseOf, isPaidFor, unitPriceOf } from '../../rules/classes/courses'
import { sending } from '../../rules/values/sentLists'
import type { Store } from '../../store'

/**
 * Names are compared exactly and within one organisation. The course passed as except may keep its
 * own name, which an update that sends it unchanged relies on.
 */
const hasName = (store: Store, orgId: number, name: string, except?: Course) =>
  store.courses.where('orgId', orgId).some((course) => course.name === name && course !== except)

/**
 * Derived from the update request, so the check has to expect that fields are missing; a request
 * to create goes through it as well.
 */
type SentFields = Omit<ReceivedOf<'/jiaowu/updateCourse'>, 'courseId'>
type CountField = 'stuNum' | 'courseTotalNum' | 'weekNum'

/** An empty count is kept as none. */
const countsOf = ({ stuNum, courseTotalNum, weekNum }: Pick<SentFields, CountField>) => ({
  stuNum: stuNum || undefined,
  courseTotalNum: courseTotalNum || undefined,
  weekNum: weekNum || undefined,
})

/** Refuses the first of a course's fields that can't be kept; those that weren't sent are not looked at. */
function checkCourse(store: Store, orgId: number, sent: SentFields, before?: Course): void {
  const { name, spendId, isCourse } = sent
  if (name !== undefined) {
    // The length counts surrounding spaces too, while a name of spaces only is refused as empty.
    if (!name.trim() || name.length > 15) throw new Refused('请输入课程名称，限制15字')
    if (hasName(store, orgId, name, before)) throw new Refused('课程名称重复，请重新输入。')
  }
  // Counts that are missing or empty are taken as 0 here and so pass the limits.
  const { stuNum = 0, courseTotalNum = 0, weekNum = 0 } = countsOf(sent)
  if (courseTotalNum > 200) throw new Refused('课时总数不能大于200')
  if (weekNum > 99) throw new Refused('每周上课频率最高为99次！')
  if (stuNum > 999) throw new Refused('满班人数最高为999人！')
  // Opening a course without sending a standard checks the one it already has. A change of the
  // name alone doesn't look at the standard, so a course with a closed one can still be renamed.
  if (spendId !== undefined || isCourse) {
    const standard = store.priceStandards.get(spendId ?? before?.spendId)
    // A standard that doesn't exist gives undefined here and is refused like one of another
    // organisation.
    if (standard?.orgId !== orgId) throw new Refused('请选择收费标准')
    if (!standard.isEnable) throw new Refused('请打开其关联的收费标准或修改为可用的收费标准。')
  }
}

export default {
  getCourseList({ orgId }, context) {
    return { courseList: sending(context, 'courses', courseRows(context.store, context.memberOf(orgId))) }
  },

  getSubject({ orgId }, { memberOf }) {
    // The table is the same for all; the call is there for its check of the caller.
    memberOf(orgId)
    return {
      subjectList: subjectTable.map(({ subjectName, subject }) => ({
        name: subjectName,
        parent: firstLevel,
        list: subject.map(({ name }) => name),
      })),
    }
  },

  checkCourseName({ orgId, courseName }, { store, memberOf }) {
    return { hasSameName: hasName(store, memberOf(orgId).orgId, courseName) }
  },

  createCourse({ orgId, ...sent }, { store, requireTag }) {
    const { orgId: own } = requireTag(orgId, 'jiaowu_all_tag')
    checkCourse(store, own, sent)
    // The order matters: countsOf has to follow sent to replace an empty string by undefined, and
    // orgId and isCourse come last so that nothing sent overrides them.
    return courseRow(store, store.courses.add({ ...sent, ...countsOf(sent), orgId: own, isCourse: true }))
  },

  getCourse({ courseId }, context) {
    const { store } = context
    const course = courseOf(context, courseId)
    // The standard may be gone; the name is then empty and it counts as closed.
    const standard = store.priceStandards.get(course.spendId)
    return {
      ...course,
      spendName: standard?.name ?? '',
      unitPrice: unitPriceOf(store, course),
      isOpenPricestandard: standard?.isEnable ?? false,
      isUpdateSpend: !isPaidFor(store, course),
      isDelete: canDeleteCourse(store, course),
    }
  },

  /** Saves the fields that are sent, and leaves the others as they are. */
  updateCourse({ courseId, ...sent }, context) {
    const { store, requireTag } = context
    const course = courseOf(context, courseId)
    requireTag(course.orgId, 'jiaowu_all_tag')
    // Sending the field is enough to be refused, even with the value the course already has.
    if ('spendId' in sent && isPaidFor(store, course)) throw new Refused('该课程已有学员缴费，不可修改收费标准')
    checkCourse(store, course.orgId, sent, course)
    // The counts are taken from the course and the sent fields together. From the sent ones alone,
    // a change of the name would turn a stuNum of 10 into undefined.
    return courseRow(store, Object.assign(course, sent, countsOf({ ...course, ...sent })))
  },
} satisfies Actions<'jiaowu'>
