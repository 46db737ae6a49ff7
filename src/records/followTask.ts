import type { Count } from './count'
import type { FollowTaskType } from './followUp'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'

/** The kinds that the institution sets; "日常记录" is a teacher's own. */
export const setTaskTypes = ['例行回访', '续费跟进', '转介绍跟进', '课消活动跟进', '补课跟进'] as const
export const intentions = ['不确定', '有意向', '无意向'] as const
export const anyFollowed = '已跟踪（含有意向、无意向、不确定）'
export const followStateFilters = ['未跟踪', '有意向', '无意向', '不确定', anyFollowed] as const

export type Intention = (typeof intentions)[number]
/** "个人计划" stands for the follow-ups that teachers have planned, whatever their type. */
export type TaskKind = FollowTaskType | '个人计划'

export const asksIntention = (type: FollowTaskType) => type !== '日常记录' && type !== '例行回访'

interface TaskFacts {
  id: Id
  content: string
  followState: '未跟踪' | '已跟踪'
  state?: Intention | ''
}

export interface FollowTask extends TaskFacts {
  type: FollowTaskType
  year: number
  /** A day, as 03.17, or for the types with a window two of them joined by "-". */
  date: string
  media?: MediaItem[]
  /** What the entry that is to be written starts with. */
  mediaRecord?: MediaItem[]
  /** The next follow-up, as it was planned. */
  followDate?: string
  followContent?: string
}

export interface TaskStudent {
  enrollId: Id
  stuIco: string
  stuName: string
}

export interface TaskRow extends TaskFacts, TaskStudent {
  stuSex: string
  stuAge?: number
  taskType: FollowTaskType
  planFollowDate: string
  endFollowDate?: string
  nextFollowDate?: string
}

export interface CurrentTask {
  type: TaskKind
  /** Those still to do. */
  followNum: Count
  hasFollowNum: Count
  totalFollowNum: Count
}
