/** What the service stores. Numbers that follow from other records are computed when they are asked for. */

export type Id = number

export interface User {
  id: Id
  phone: string
  /** SHA-1 digest of the password, in hexadecimal. */
  pwd: string
  mail: string
  posterText: string
  isIosAuditAccount: boolean
  /** The institution of the last sign-in. */
  currentOrgId?: Id
  /** 1 once the guide to the week schedule was seen. */
  scheduleGuide?: number
}

export interface Address {
  id: Id
  province: string
  city: string
  area: string
  districtId: string
  lifeareaId: string
  lifeareaName: string
  lifeareaInfo: string
  streetInfo: string
}

export interface Org {
  id: Id
  name: string
  logoLink: string
  addressId: Id
  number: string
  inviteCode: string
  headMasterId: Id
  isOpenPay: boolean
  miniWebSite: string
  posterWebSite: string
  originTypeList: string[]
  currentGeOfficeId?: Id
  officeId?: Id
  geSceneApplyId?: Id
  isMatchJoin: boolean
  isMatchNotview: boolean
  /** Members who may see the courseware of the headquarters; absent where there is none. */
  coursewareTeacherIds?: Id[]
  /** Bytes for uploads; 2 GB when absent. */
  storageSpace?: number
  /** The slides that its teachers see after the sign-in. */
  advertisement?: { url: string; countDown?: number; switchDown?: number; isClick?: boolean; jumpRoute?: string }[]
}

/** A person who teaches; a member of any number of institutions. */
export interface Teacher {
  id: Id
  userId: Id
  name: string
  aliasname: string
  sex: 0 | 1
  portraitLink: string
  addressId?: Id
}

export interface OrgTeacher {
  id: Id
  orgId: Id
  teacherId: Id
  name: string
  aliasname: string
  phone: string
  /** The permission tags that are held. */
  tags: string[]
  isDismissed: boolean
  isKaoJiAdmin: boolean
}

export interface Room {
  id: Id
  orgId: Id
  name: string
  personLimit: number
  detailInfo: string
}

export interface PricePack {
  id: Id
  [field: string]: unknown
}

export interface PriceStandard {
  id: Id
  orgId: Id
  name: string
  isEnable: boolean
  singleTryCoursePrice: string
  unitPriceStandard: string
  tryCoursePack: PricePack[]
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
  imgs: unknown[]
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
  /** Set aside for lessons that make up for missed ones. */
  makeupTimes?: { date: string; startTime: string; endTime: string }[]
  isOpen: boolean
}

export interface ClassHour {
  id: Id
  classId: Id
  /** yyyy/MM/dd */
  date: string
  /** HH:mm */
  startTime: string
  endTime: string
  roomId?: Id
  /** Only a "正常" class hour counts as a lesson of its class. */
  state: '正常' | '已顺延' | '已删除' | '已调走'
  /** The day it was moved to. */
  movedTo?: string
  theme: string
}

/** A teacher who signed in for a class hour. */
export interface TeacherAttendance {
  id: Id
  classhourId: Id
  orgTeacherId: Id
  role: '主课老师' | '助教老师'
}

export interface Student {
  id: Id
  name: string
  aliasname: string
  /** 0 female, 1 male. */
  sex: 0 | 1
  /** yyyy/MM/dd */
  birthday: string
  portraitLink: string
  schoolName: string
}

/** A student's place in one institution. */
export interface Enrollment {
  id: Id
  orgId: Id
  stuId: Id
  state: '在读' | '潜在' | '流失'
  /** The recruitment teacher who follows up. */
  followTeacherId?: Id
  originType: string
  /** yyyy/MM/dd */
  createDate: string
}

export interface Parent {
  id: Id
  enrollId: Id
  name: string
  phone: string
  /** Such as 妈妈. */
  role: string
  /** Has signed in to the parents' app. */
  isActive: boolean
}

/** What a student paid for the class hours of a course. */
export interface Charge {
  id: Id
  orgId: Id
  enrollId: Id
  courseId: Id
  name: string
  type: '按课时缴费' | '按时间缴费'
  /** What the course's fee standard asked for a class hour when this was paid, in yuan. */
  unitPrice: number
  buyHours: number
  giveHours: number
  /** Class hours that were used before this service kept count. */
  historyHours: number
  /** Yuan. */
  price: number
  paid: number
  /** yyyy/MM/dd */
  payDate: string
  /** Empty without a limit. */
  startDate: string
  endDate: string
  /** "-1" without a limit, "0" none. */
  leaveTimes: string
  salesmanId?: Id
  /** No class hours are taken from it for the time being. */
  isFrozen?: boolean
}

export interface ClassStudent {
  id: Id
  classId: Id
  enrollId: Id
  chargeId?: Id
  /** yyyy/MM/dd; the class hours from the first to before the last day are the student's. */
  joinDate: string
  leaveDate?: string
}

export interface StudentAttendance {
  id: Id
  classhourId: Id
  enrollId: Id
  state: '出勤' | '请假' | '旷课' | '未处理'
  /** "临时调入", "临时调出", "临时加课", "预约试课" or empty. */
  label: string
  chargeId?: Id
  /** Taken from the charge by this mark. */
  hours: number
  /** Who recorded the mark. */
  orgTeacherId?: Id
  /** The class hour that a student who was moved came from or went to. */
  otherClasshourId?: Id
  /** Taken off this class hour. */
  isRemoved?: boolean
  /** What the parents said before the lesson. */
  parentAnswer?: { comes: boolean; reason: string }
}

/** What a student made in a lesson, as the parents see it. */
export interface Work {
  id: Id
  classhourId: Id
  enrollId: Id
  medias: Id[]
}

export interface Media {
  id: Id
  orgId: Id
  /** 0 video, 1 picture, 2 audio. */
  mediaType: 0 | 1 | 2
  fileName: string
  key: string
  /** The frame that is cut out of a picture, as the storage's address suffix says it. */
  clip?: string
  isDisabled: boolean
}

/** What an institution buys from the makers of the app. */
export interface Order {
  id: Id
  orgId: Id
  userId: Id
  goodsId: Id
  /** Yuan; absent where the goods alone set the price. */
  amount?: number
  /** Milliseconds; absent while it is unpaid. */
  paidAt?: number
}
