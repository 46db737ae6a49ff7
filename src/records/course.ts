import type { Id } from './id'
import type { MediaItem } from './mediaItem'

export type CourseType = '班级教学' | '一对一'

/** An entry of the institution's catalogue: what is taught, how, and at what price. */
export interface Course {
  id: Id
  name: string
  courseType: CourseType
  /** The levels' names, joined by " - ". */
  subject: string
  courseImg: string
  /** Youngest and oldest, in years. */
  age: [number, number]
  /** Students of a full class. */
  stuNum?: number
  /** Lessons per term. */
  courseTotalNum?: number
  /** Lessons per week. */
  weekNum?: number
  /** The fee standard that prices the course's class hours. */
  spendId: Id
  spendName: string
  unitPrice: number
  /** A student who won't come must be excused by a parent. */
  isReduceHour: boolean
  /** How many leaves or absences are allowed: "不限次数", "不可顺延" or a number as text. */
  courseExtendNum: string
  absenceNum: string
  isCollectMakeup: boolean
  imgs: MediaItem[]
  courseInfo: string
  /** The course is open. */
  isCourse: boolean
  isDelete: boolean
  isUpdateSpend: boolean
  isOpenPricestandard: boolean
}

/** What a course is created from. The counts are as they were typed, and can stay empty. */
export interface NewCourse
  extends Pick<
    Course,
    | 'name'
    | 'courseType'
    | 'subject'
    | 'courseImg'
    | 'age'
    | 'isReduceHour'
    | 'courseExtendNum'
    | 'absenceNum'
    | 'isCollectMakeup'
    | 'imgs'
    | 'courseInfo'
  > {
  spendId: Id
  stuNum: string
  courseTotalNum: string
  weekNum: string
}

/** A course in the academic-affairs tab. */
export interface CourseRow {
  id: Id
  name: string
  imgUrl: string
  state: '已开课' | '已关闭'
  hasClass: boolean
  /** Such as "3-12". */
  age: string
  totalNum?: number
  weekNum?: number
  classNum?: number
  courseType: string
  subject: string
  /** The teaching mode and a detail, joined by "|". */
  info: string
  time: number
  isDelete: boolean
}

/** A course in the pickers. */
export interface CourseChoice {
  id: Id
  name: string
  imgUrl: string
  age: string
  model: string
  isOpen: boolean
  priceStandardId: Id
  unitPrice: number
}

/** A second-level subject with those below it. */
export interface SubjectGroup {
  name: string
  parent: string
  list: string[]
}
