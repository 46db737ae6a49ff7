import { ask } from '@/app/history'
import type { Course, CourseType, NewCourse } from '@/records/course'
import { config } from '@/service/reference/config'
import { conf } from '@/service/reference/referenceTables'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

export const newCourse = (): NewCourse => ({
  name: '',
  courseType: '班级教学',
  age: [3, 12],
  subject: '素质教育 - 美术',
  courseImg: config.courseBgImg.美术!,
  spendId: '',
  courseExtendNum: '不限次数',
  isReduceHour: true,
  absenceNum: '不限次数',
  isCollectMakeup: false,
  stuNum: '',
  courseTotalNum: '',
  weekNum: '',
  imgs: [],
  courseInfo: '',
})

export const courseTypes: readonly CourseType[] = conf.courseSelect.map(({ text }) => text)

/** How many students a full class usually has. */
export const usualClassSize: Record<CourseType, string> = { 班级教学: '10', 一对一: '1' }

/** Says so if another course of the institution has the name. */
export async function findNameClash(courseName: string): Promise<string | undefined> {
  const { hasSameName } = await req('/jiaowu/checkCourseName', { orgId: getLogin.orgId, courseName })
  if (hasSameName) return '课程名称重复，请重新输入。'
}

/** Lets the user choose what a course teaches; gives the subject with its usual logo. */
export async function askSubject(): Promise<Pick<Course, 'subject' | 'courseImg'> | undefined> {
  const chosen = await ask('tabSubject')
  if (!chosen) return
  const levels = [chosen.lessonName_1, chosen.lessonName_2, chosen.lessonName_3].filter(Boolean)
  return { subject: levels.join(' - '), courseImg: config.courseBgImg[levels.at(-1)!]! }
}

/** Told after a change of how absences are counted. */
export const newRulesNote = '修改此项后，将按照新规则进行考勤，但不影响已生成的考勤记录。'

/** What `courseExtendNum` counts for a course, and the limits that can be set. */
export function attendanceLimit({ courseType, isReduceHour }: Pick<Course, 'courseType' | 'isReduceHour'>) {
  if (courseType === '一对一') return { label: '请假顺延次数(超过限制计旷课)', options: conf.numTimeNoSY }
  return isReduceHour
    ? { label: '请假顺延次数(超过限制计旷课)', options: conf.numTime }
    : { label: '缺勤次数限制(超过限制计旷课)', options: conf.numTimeNoSY }
}
