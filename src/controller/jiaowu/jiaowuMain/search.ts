import type { ClassRow } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'
import type { Id } from '@/records/id'
import { ages } from '@/service/classes/ageRange'
import { allSubjects } from '@/service/reference/subjectTable'
import { compare, type SortOrder, seachAge, seachName, seachPro } from '@/service/text/searchRows'

export const courseModes = ['不限', '一对一', '班级教学'] as const
export const courseStates = ['不限', '已关闭', '已开课'] as const
export const classStates = ['不限', '进行中', '已结束'] as const
export const classTypes = ['不限', '已开放', '已关闭'] as const
export const allCourses = '全部课程'

type Sort = 'timeUD' | 'nameUD' | 'ageUD'

/** A name, and the one order that the list is in. */
interface Filter extends Record<Sort, SortOrder | ''> {
  searchvalue: string
}

export interface CourseFilter extends Filter {
  model: (typeof courseModes)[number]
  state: (typeof courseStates)[number]
  subjectName: string
}

export interface ClassFilter extends Filter {
  age: [number, number]
  courseId: Id
  course: string
  state: (typeof classStates)[number]
  type: (typeof classTypes)[number]
}

const unsorted = { timeUD: '', nameUD: '', ageUD: '' } as const
const newestFirst = () => ({ ...unsorted, searchvalue: '', timeUD: '倒序' as const })

export const newCourseFilter = (): CourseFilter => ({
  ...newestFirst(),
  model: '不限',
  state: '已开课',
  subjectName: allSubjects,
})

export const newClassFilter = (): ClassFilter => ({
  ...newestFirst(),
  age: [0, 99],
  courseId: '',
  course: allCourses,
  state: '进行中',
  type: '不限',
})

export function sortOn(filter: Filter, field: Sort, order: SortOrder) {
  Object.assign(filter, unsorted, { [field]: order })
}

function sorted<Row extends CourseRow | ClassRow>(rows: readonly Row[], { ageUD, timeUD, nameUD }: Filter): Row[] {
  const order = compare<CourseRow | ClassRow>(
    ageUD ? 'age' : timeUD ? 'time' : 'name',
    ageUD || timeUD || nameUD || '正序',
  )
  return [...rows].sort(order)
}

export function searchCourses(rows: readonly CourseRow[], filter: CourseFilter): CourseRow[] {
  const { searchvalue, model, state, subjectName } = filter
  let found = rows
  if (searchvalue) found = seachName(found, 'name', searchvalue)
  if (model !== '不限') found = seachPro(found, 'courseType', model)
  if (state !== '不限') found = seachPro(found, 'state', state)
  if (subjectName !== allSubjects) found = seachPro(found, 'subject', subjectName)
  return sorted(found, filter)
}

/** The classes that parents and teachers see come before the others, whatever the order. */
export function searchClasses(rows: readonly ClassRow[], filter: ClassFilter): ClassRow[] {
  const { searchvalue, age, course, state, type } = filter
  let found = rows
  if (searchvalue) found = seachName(found, 'name', searchvalue)
  if (age[0] > ages[0] || age[1] < ages.at(-1)!) found = seachAge(found, 'age', age)
  if (course !== allCourses) found = seachPro(found, 'courseName', course)
  if (state !== '不限') found = seachPro(found, 'state', state)
  if (type !== '不限') found = seachPro(found, 'type', type)
  const isHidden = (row: ClassRow) => Number(row.type !== '已开放')
  return sorted(found, filter).sort((a, b) => isHidden(a) - isHidden(b))
}
