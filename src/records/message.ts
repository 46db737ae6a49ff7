import type { ClasshourStudentLabel } from './classhour'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'

/** The screen that shows a message of each type. */
export const detailStates = {
  文字展示类: 'FM211A',
  同意类: 'FM211B',
  请假出勤类: 'FM211C',
  查看类: 'FM211D',
  图片展示类: 'FM211Charge',
  多媒体消息类: 'FM211Media',
  考勤提醒类: 'FM211KaqQin',
  多行文本类: 'FM211Textarea',
  费用预警类: 'FM211Charge',
  家长缴费类: 'FM211ParentsPay',
  家长请假类: 'FM211ParentLeave',
  费用登记类: 'FM211tryCourseCharge',
  扫码付款类: 'FM211payCode',
  选班预约缴费类: 'FM211V2NewsDetails',
} as const

export type MessageType = keyof typeof detailStates
export type DetailState = (typeof detailStates)[MessageType]

export const joinRequestTitle = '新老师申请加入'

export interface MessageHead {
  title: string
  time: string
  imgUrl: string
}

export interface MessageRow extends MessageHead {
  id: Id
  type: MessageType
  /** Markup. */
  content: string
  /** 0 unread, 1 read. */
  status: 0 | 1
}

/** The screen that a message leads to, and what that is opened with. */
export interface MessageLink {
  state: string
  stuId?: Id
  classhourId?: Id
  enrollId?: Id
  headquartersCourseId?: Id
  headquartersCourseName?: string
  coursePackId?: Id
}

export interface StudentLesson {
  stuName: string
  className: string
  /** Begins with the day, as yyyy-MM-dd, and a blank. */
  classhours: string
}

export interface AttendanceReminder {
  classId: Id
  classhourId: Id
  isOvertime: boolean
  content: string
}

/** What became of the parent's payment that a message tells of. */
export interface PaymentProgress {
  writeoffStateId?: Id
  /** It is written off. */
  processStatus?: boolean
  writeoffType?: string
  stuId?: Id
  enrollId?: Id
}

export interface SelectedClass {
  name: string
  dateTime: { time: string; weekDay: string }[]
}

export interface TrialFee {
  tryCourseChargeId: Id
  enrollId?: Id
  stuName: string
  parentInfo: string
  chargePrice: string
  payType: string
  chargeName: string
  totalClasshourNum: string
  validDate: string
  salesmen: string
}

/** What the detail of a message holds beside its head, by the screen that shows it. */
export interface MessageBodies {
  /** Markup. */
  FM211A: { content: string }
  /** `status`: 0 undecided, 1 agreed, else refused. */
  FM211B: { content: string; status?: number }
  /** `status`: 0 nothing chosen, 1 leave in advance, 2 planned attendance, 3 attended, 4 on leave, else absent. */
  FM211C: { content: StudentLesson; status: number }
  /** `content` is markup in pieces, separated by "|". */
  FM211D: MessageLink & Partial<StudentLesson> & { id?: Id; content?: string; uploadDate?: string }
  FM211Charge: { content: string; remainClasshourNum: string; date: string }
  FM211Media: { content: string; links?: string[]; medias?: MediaItem[] }
  FM211KaqQin: { kaoQinList?: AttendanceReminder[] }
  FM211Textarea: { contents?: string[] }
  FM211ParentsPay: {
    content: string
    spendName?: string
    price?: string
    payBalancePrice?: string
    payBackPrice?: string
    renewPrice?: string
    payClassHour?: string
    date?: string
    isConfirmOrder?: boolean
    /** The charge. */
    spendId: Id
    enrollId: Id
  }
  FM211ParentLeave: Partial<StudentLesson> & {
    reason: string
    tip?: string
    classhourId: Id
    stuId: Id
    enrollId: Id
    label?: ClasshourStudentLabel
  }
  FM211tryCourseCharge: TrialFee
  FM211payCode: PaymentProgress & {
    payPrice: string
    stuInfoMation: string
    parentInfo: string
    remarks: string
    feeType?: string
  }
  /** `type` is the kind of payment; without it the title is. */
  FM211V2NewsDetails: PaymentProgress & {
    type?: string
    infoList?: Record<string, string>
    selCLassList?: SelectedClass[]
  }
}

export type MessageDetail<State extends DetailState = DetailState> = MessageHead & MessageBodies[State]
