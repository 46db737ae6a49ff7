import type { Count } from './count'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'

export type FollowTaskType = '例行回访' | '续费跟进' | '转介绍跟进' | '课消活动跟进' | '补课跟进' | '日常记录'

/** The kinds of open tasks that a student's record counts; "个人计划" are those of the type "日常记录". */
export const taskKinds = [
  { key: 'liXingHuiFang', text: '例行回访', type: '例行回访' },
  { key: 'xuFeiGenJin', text: '续费跟进', type: '续费跟进' },
  { key: 'zhuanJieShaoGenJin', text: '转介绍跟进', type: '转介绍跟进' },
  { key: 'keXiaoHuoDongGenJin', text: '课消活动跟进', type: '课消活动跟进' },
  { key: 'bukegenjin', text: '补课跟进', type: '补课跟进' },
  { key: 'geRenJiHua', text: '个人计划', type: '日常记录' },
] as const

/** One entry in the history of the contact with a family. */
export interface FollowUpRecord {
  /** The kind of an entry that the service writes; empty for the record of a task. */
  type?: string
  taskType: FollowTaskType | '系统记录'
  teachName: string
  dateTime: string
  /** Mostly a label, "：" and a value. */
  info?: string[]
  medias?: MediaItem[]
  nextPlanContent?: string[]
  nextPlanDate?: string
  /** Each list belongs among the lines, at its `index` once the lists before it are there. */
  taskMedias?: { index: number; mediaDtos: MediaItem[] }[]
}

export interface TrialBooking {
  id: Id
  classhourId: Id
  name: string
  /** "已预约", "已试课" or another. */
  state: string
  dateTime: string
  teachName: string
}

/** A course that a student has shown interest in. */
export interface TrialCourse {
  id: Id
  name: string
  /** "有意向", "无意向" or another. */
  enrollStatus: string
  /** `remainNum` class hours can still be booked; only a valid charge can be opened. */
  tryChargeList?: { id: Id; name: string; remainNum: Count; isValid: boolean; classhourList?: TrialBooking[] }[]
}

export interface FollowUpTheRecord {
  enrollSource: string
  referrer?: string
  referrerId?: Id
  stuLabels: string[]
  followUpList: FollowUpRecord[]
  followTask?: Partial<Record<(typeof taskKinds)[number]['key'], number>>
  tryCourseList?: TrialCourse[]
  tryCourseChargeNum: Count
}

export interface RunOffTag {
  id: Id
  content: string
}
