import type { ClassTimeSlot } from './classTimeSlot'
import type { Count } from './count'
import type { Day } from './day'
import type { Id } from './id'

export type ClassType = '常规班级' | '主题活动'

/** A student in a class, with the charge that the lessons consume. */
export interface StudentCharge {
  stuId: Id
  chargeId: Id
}

export interface MakeupTime {
  date: string
  startTime: string
  endTime: string
}

/** The values of a class that depend on each other. The service fits the others to the one that is changed. */
export interface ClassPlan {
  courseTimes: ClassTimeSlot[]
  courseTotalNum: Count
  /** yyyy/MM/dd */
  startDate: string
  endDate: string
}

/** The days between which a class's start and end can be changed; empty without a limit. */
export interface DateLimits {
  limitStartDate: Day
  limitStartMaxDate: Day
  limitEndDate: Day
}

export interface VenueCheck {
  /** Where another class has the venue at the time: the venue's name and that class's, joined by "|". */
  checkResult?: string
}

/** What a class is created from. */
export interface NewClass extends ClassPlan {
  orgId: Id
  courseId: Id
  name: string
  age: [number, number]
  roomId: Id
  /** An `orgTeacherId`, as all teachers of a class. */
  mainTeachId: Id
  pkTeachId: Id | null
  pkTeachName: string
  bxTeachId: Id[] | null
  bxTeachName: string[]
  classType: ClassType
  /** Class hours that each lesson takes from a student's charge. */
  courseMinusNum: number
  makeupTimes: MakeupTime[] | null
  stuIds: StudentCharge[]
}

/** A class as the service returns it. */
export interface ClassInfo extends Omit<NewClass, 'stuIds'>, DateLimits {
  id: Id
  courseName: string
  courseType: string
  priceStandardId: Id
  classModel: '按周排课' | '按日期排课'
  /** One text per lesson of a class that is scheduled by date. */
  classhourList: string[]
  roomName: string
  mainTeachName: string
  fullClassNum: number | ''
  isOpen: boolean
  isOver: boolean
  isDelete: boolean
  /** The roster as parallel lists. */
  stuIds: Id[]
  enrollIds: Id[]
  stuNames: string[]
  stuImgs: string[]
  stuIsSelfEntry: boolean[]
  isCheckStuInfo: boolean
}

/** A class in the academic-affairs tab. */
export interface ClassRow {
  id: Id
  name: string
  imgUrl: string
  type: '已开放' | '已关闭'
  state: '进行中' | '已结束'
  courseName: string
  courseType: string
  age: string
  stuNum: Count
  courseNum: Count
  room: string
  mainTeach: string
  /** From the service one text; `handleClassTime` makes it the lines to show. */
  classTime: string | string[]
  courseTime: string
  time: number
  isDelete: boolean
}
