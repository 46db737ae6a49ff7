import type { ClassroomInfo } from './classroomInfo'
import type { Count } from './count'
import type { Id } from './id'

/** Phases of a lesson: before, during and after class. One lesson can be in several. */
export type Phase = 1 | 2 | 3

/** One lesson of a class in the class-hour workspace. */
export interface Classhour {
  classhourId: Id
  className: string
  /** yyyy/MM/dd */
  classDate: string
  /** Such as "10:00-11:00". */
  timeDuration: string
  type: Phase[]
}

export type AttendanceState = '出勤' | '请假' | '旷课' | '未处理'

export type ClasshourStudentLabel = '' | '临时调入' | '临时调出' | '临时加课' | '预约试课'

/** A student's entry in one class hour. */
export interface ClasshourStudent {
  id: Id
  enrollId: Id
  name: string
  aliasName: string
  img: string
  portraitLink: string
  state: AttendanceState
  label: ClasshourStudentLabel
  /** The parents use their account. */
  isActive: boolean
  /** The charge is used up. */
  lastClassHour: boolean
  /** Leaves that consume nothing; -1 or absent without a limit. */
  qingJiaLimitNum?: number
  /** Leaves taken, this class hour not counted. */
  yiQingJiaNum: Count
  spendType: string
  /** Where a student who was moved in came from: two parts joined by "|". */
  adjustInfo?: string
  /** Where one who was moved out went: three parts joined by "|". */
  adjustClshInfo?: string
  /** The parent's word: comes, asks for leave, or none. */
  signinStatusUser?: boolean | null
  reason?: string
  tip?: string
  outClassHourName?: string
  outClassHourNameDateTime?: string
}

/** A class hour in the week schedule. */
export interface ScheduledClasshour<Moment = number> {
  classhourId: Id
  classId: Id
  className: string
  roomId: Id
  startTime: Moment
  endTime: Moment
  status: '未完成' | '已完成'
  isOpen: boolean
  /** The last one of its class. */
  lastClassHour: boolean
  isSelf: boolean
  teacherName: string
  ageMin?: number
  ageMax?: number
  totalStuCount: Count
  stuNames: string[]
  /** This one, and those that overlap it in its room. */
  CD?: Pick<ScheduledClasshour, 'classId' | 'classhourId' | 'className' | 'isSelf' | 'lastClassHour'>[]
}

/** The week schedule as the service answers it. */
export interface ScheduleReply<Moment = number> {
  rooms: Pick<ClassroomInfo, 'id' | 'name' | 'personLimit'>[]
  /** Moments on the first and the last day. */
  duration: { startTime: Moment; endTime: Moment }
  events: ScheduledClasshour<Moment>[]
}

/** The class behind a class hour, in short. */
export interface ClasshourClass {
  name: string
  /** Such as "4-6岁". */
  age: string
  /** Students of the class. */
  classNum: Count
  mainTeachName: string
  /** The name of the class hour. */
  curCourseName: string
  /** Students of the class hour. */
  courseNum: Count
  /** Those of them who come for a trial. */
  orderNum: Count
}
