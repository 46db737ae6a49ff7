import type { Course, CourseType, NewCourse } from '@/records/course'
import { config } from '@/service/reference/config'
import { conf } from '@/service/reference/referenceTables'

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

/** What `courseExtendNum` counts for a course, and the limits that can be set. */
export function attendanceLimit({ courseType, isReduceHour }: Pick<Course, 'courseType' | 'isReduceHour'>) {
  if (courseType === '一对一') return { label: '请假顺延次数(超过限制计旷课)', options: conf.numTimeNoSY }
  return isReduceHour
    ? { label: '请假顺延次数(超过限制计旷课)', options: conf.numTime }
    : { label: '缺勤次数限制(超过限制计旷课)', options: conf.numTimeNoSY }
}
