import { readAges } from '@/service/classes/ageRange'
import { firstLevel, subjectTable } from '@/service/reference/subjectTable'
import { type Action, type Context, Refused } from '../../context'
import type { Course } from '../../records'
import { courseRow, courseRows } from '../../rows/courses'
import { canDeleteCourse, isPaidFor, unitPriceOf } from '../../rules/courses'
import { sending } from '../../rules/sentLists'
import type { Store } from '../../store'

const hasName = (store: Store, orgId: number, name: unknown, except?: Course) =>
  store.courses.where('orgId', orgId).some((course) => course.name === name && course !== except)

/** A number may come as a text, and an empty one means none. */
const countOf = (value: unknown) => Number(value) || undefined

/** How the fields of a course are kept, and what is refused. */
function read(store: Store, orgId: number, sent: Record<string, any>, before?: Course): Partial<Course> {
  const fields: Partial<Course> = {}
  for (const field of [
    'name',
    'courseType',
    'subject',
    'courseImg',
    'isReduceHour',
    'courseExtendNum',
    'absenceNum',
    'isCollectMakeup',
    'imgs',
    'courseInfo',
    'isCourse',
  ] as const) {
    if (field in sent) Object.assign(fields, { [field]: sent[field] })
  }
  for (const field of ['stuNum', 'courseTotalNum', 'weekNum'] as const) {
    if (field in sent) fields[field] = countOf(sent[field])
  }
  if ('age' in sent) fields.age = readAges(sent.age)
  if ('spendId' in sent) fields.spendId = Number(sent.spendId)

  const { name, courseTotalNum = 0 } = fields
  if (name !== undefined) {
    if (!name.trim() || name.length > 15) throw new Refused('请输入课程名称，限制15字')
    if (hasName(store, orgId, name, before)) throw new Refused('课程名称重复，请重新输入。')
  }
  if (courseTotalNum > 200) throw new Refused('课时总数不能大于200')
  if (fields.spendId !== undefined || fields.isCourse) {
    const standard = store.priceStandards.get(fields.spendId ?? before?.spendId)
    if (standard?.orgId !== orgId) throw new Refused('请选择收费标准')
    if (!standard.isEnable) throw new Refused('请打开其关联的收费标准或修改为可用的收费标准。')
  }
  return fields
}

function courseOf({ store, memberOf }: Context, id: unknown): Course {
  const course = store.courses.get(id)
  if (!course) throw new Refused('该课程已被删除')
  memberOf(course.orgId)
  return course
}

export default {
  getCourseList({ orgId }, context) {
    return { courseList: sending(context, 'courses', courseRows(context.store, context.memberOf(orgId))) }
  },

  getSubject({ orgId }, { memberOf }) {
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
    const { name = '', spendId = '' } = sent
    const fields = read(store, own, { ...sent, name, spendId })
    return courseRow(store, store.courses.add({ ...(fields as Course), orgId: own, isCourse: true }))
  },

  getCourse({ courseId }, context) {
    const { store } = context
    const course = courseOf(context, courseId)
    const standard = store.priceStandards.get(course.spendId)
    return {
      ...course,
      spendName: standard?.name,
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
    if ('spendId' in sent && isPaidFor(store, course)) throw new Refused('该课程已有学员缴费，不可修改收费标准')
    return courseRow(store, Object.assign(course, read(store, course.orgId, sent, course)))
  },
} satisfies Record<string, Action>
