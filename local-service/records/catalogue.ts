import type { MediaItem } from '@/records/mediaItem'
import type { Id } from './id'

export interface Room {
  id: Id
  orgId: Id
  name: string
  personLimit: number
  detailInfo: string
  /** Its place among the institution's venues, once they were sorted. */
  order?: number
}

/** One way of buying a course. */
export interface PricePack {
  id: Id
  name: string
  /** "无期限", or a number with "年", "月" or "日". */
  validTime: string
  /** Yuan. */
  price: string
  remarks: string
  /** Class hours bought and given; both are 0 where only time is bought. */
  buyNum: number
  giveNum: number
  originalPrice: string
  /** "不限次数", "不可请假", or "1" to "30". */
  leaveNum: string
  stuPayLimit: '不限' | '限新生' | '限老生'
  hasMaterialCost: boolean
  /** Parents are shown it. */
  hasSee: boolean
}

export interface PriceStandard {
  id: Id
  orgId: Id
  name: string
  isEnable: boolean
  singleTryCoursePrice: string
  unitPriceStandard: string
  pricePack: PricePack[]
  remarks: string
}

export interface Course {
  id: Id
  orgId: Id
  name: string
  courseType: '班级教学' | '一对一'
  /** The levels' names, joined by " - ". */
  subject: string
  courseImg: string
  age: [number, number]
  stuNum?: number
  courseTotalNum?: number
  weekNum?: number
  spendId: Id
  isReduceHour: boolean
  courseExtendNum: string
  absenceNum: string
  isCollectMakeup: boolean
  /** Only the older form sets these: the mode "训练模式", and how many make-up lessons a class usually has. */
  isTraining?: boolean
  remediationLimit?: number
  imgs: MediaItem[]
  courseInfo: string
  /** The course is open. */
  isCourse: boolean
}

export interface WeeklySlot {
  /** One-character names, "一" to "日". */
  week: string[]
  /** HH:mm */
  startTime: string
  endTime: string
}

export interface Class {
  id: Id
  orgId: Id
  courseId: Id
  name: string
  age: [number, number]
  roomId?: Id
  /** Members of the institution. */
  mainTeachId: Id
  pkTeachId?: Id
  bxTeachId: Id[]
  classType: '常规班级' | '主题活动'
  classModel: '按周排课' | '按日期排课'
  /** Class hours that each lesson takes from a student's charge. */
  courseMinusNum: number
  courseTimes: WeeklySlot[]
  /** yyyy/MM/dd; the number of lessons is that of the "正常" class hours. */
  startDate: string
  endDate: string
  fullClassNum?: number
  /** In place of its course's. */
  courseExtendNum?: string
  /** Set aside for lessons that make up for missed ones. */
  makeupTimes?: { date: string; startTime: string; endTime: string }[]
  isOpen: boolean
}

export interface ClassStudent {
  id: Id
  classId: Id
  enrollId: Id
  chargeId?: Id
  /** yyyy/MM/dd; the class hours from the first to before the last day are the student's. */
  joinDate: string
  leaveDate?: string
  /** When the parents selected the class online, on a charge that the student had; in milliseconds. */
  selectedAt?: number
}
