/*
 * Turns the tab's filter into one request and the reply into rows for the view. `contentOf` picks
 * the request by the tab, and its result has just one of the keys `courses`, `classes` and `week`,
 * by which the view can tell what it got. The labels that the user picks are the keys of lookup
 * tables, so `Filter` takes its types from these tables and the requests look up the value to
 * send.
 */
import { markRaw } from 'vue'
import type { Id } from '@/records/id'
import { readSchedule } from '@/schedule/readSchedule'
import type { ChosenCourse } from '@/screens/pickers'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import type { Ages } from '../olderFields'

export const tabs = ['教务监察', '课程管理', '班级管理'] as const
export type Tab = (typeof tabs)[number]

/**
 * The label is what the filter holds and the number is what is sent: '一对一' goes out as
 * `courseType` 1.
 */
export const modes = { 全部模式: '', 一对一: 1, 课堂模式: 2, 训练模式: 5 } as const
export const statuses = { 暂停状态: 0, 开课状态: 1, 全部状态: 2 } as const

/**
 * Courses are ordered by a text and classes by a number: 'rising' is sent as '适龄正排序' for the one
 * and as 3 for the other. Both tables need the same keys, since `Order` serves both.
 */
const courseOrders = {
  time: '开课日期倒排序',
  name: '名称倒排序',
  rising: '适龄正排序',
  falling: '适龄倒排序',
} as const
const classOrders = { time: 1, name: 2, rising: 3, falling: 4 } as const
/** "rising" and "falling" are by age. */
export type Order = keyof typeof classOrders

/** The class or the teacher that the supervision keeps to. */
export interface Supervised {
  name: string
  classId?: Id
  orgTeacherId?: Id
}

export interface Filter {
  tab: Tab
  search: string
  subject: { id: Id; name: string }
  supervised?: Supervised
  mode: keyof typeof modes
  status: keyof typeof statuses
  courseOrder: Order
  course: ChosenCourse
  ages: Ages
  classOrder: Order
}

export const noSubject = { id: '', name: '科目' }
export const allCourses = { courseId: '', courseName: '全部课程' }

async function weekOf({ subject, supervised }: Filter) {
  const question = {
    orgId: getLogin.orgId,
    scheduleViewType: '监察课表',
    orgTeacherId: supervised?.orgTeacherId ?? '',
    classId: supervised?.classId ?? '',
    subjectId: subject.id,
  } as const
  // The timetable is replaced as a whole by the next load, so `markRaw` spares Vue from making
  // everything in it reactive. A change inside it wouldn't redraw the view.
  return markRaw(readSchedule(await req('/classhour/getclasshourschedule', question)))
}

/** A search as the user types doesn't cover the screen. */
const asTyped = (search: string) => ({ quiet: search !== '' })

async function coursesOf({ mode, search, status, subject, courseOrder }: Filter) {
  const question = {
    orgId: getLogin.orgId,
    courseType: modes[mode],
    courseName: search,
    status: statuses[status],
    subjectId: subject.id,
    orderName: courseOrders[courseOrder],
    page: 1,
    num: 1000,
  }
  const path = '/course/getbyorgidandcoursetypeandsubjectidandcoursenameandstatus'
  const { courseInfo } = await req(path, question, asTyped(search))
  return (courseInfo ?? []).map(({ courseId: id, coursePicUrl: imgUrl, courseInfo: fields, ...flags }) => {
    // One text holds three fields: 'Piano|1|4-6' gives the name 'Piano', the `courseType` '1' and
    // the ages '4-6'. The `courseType` of a listed course is therefore a text, not a number.
    const [name, courseType, ages] = fields.split('|')
    return { ...flags, id, imgUrl, name, courseType, ages }
  })
}

/**
 * The rows keep their own fields and get `id`, `name` and `imgUrl` besides, the names that course
 * rows have too. A reply without a list gives no rows.
 */
async function classesOf({ subject, search, course, ages, classOrder }: Filter) {
  const question = {
    orgId: getLogin.orgId,
    courseType: '',
    subjectId: subject.id,
    name: search,
    page: 1,
    num: 1000,
    courseId: course.courseId,
    minAge: ages[0],
    maxAge: ages[1],
    orderType: classOrders[classOrder],
  } as const
  const { classInfoList } = await req('/classes/classesgetbyordertypeandselectmethod', question, asTyped(search))
  return (classInfoList ?? []).map((row) => ({
    ...row,
    id: row.classId,
    name: row.className,
    imgUrl: row.iconLink,
    isDelete: row.flag,
  }))
}

/**
 * Derived from the functions above, so a field added to the rows is known wherever they are used.
 */
export type ListedCourse = Awaited<ReturnType<typeof coursesOf>>[number]
export type ListedClass = Awaited<ReturnType<typeof classesOf>>[number]

/** What the current tab shows. */
export async function contentOf(filter: Filter) {
  if (filter.tab === '课程管理') return { courses: await coursesOf(filter) }
  if (filter.tab === '班级管理') return { classes: await classesOf(filter) }
  return { week: await weekOf(filter) }
}
