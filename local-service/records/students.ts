import type { Intention } from '@/records/followTask'
import type { FollowTaskType } from '@/records/followUp'
import type { MediaItem } from '@/records/mediaItem'
import type { Id } from './id'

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
  gradeName?: string
  className?: string
  idType?: string
  idNumber?: string
  nationality?: string
  nation?: string
  addressId?: Id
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
  /** The student whose parents recommended the institution. */
  referrerId?: Id
  /** The recommending child's name and the role of its parent, such as 张三妈妈. */
  referrer?: string
  /** The usual contact, who stands first; otherwise the parent who was added first. */
  firstParentId?: Id
  labelIds?: Id[]
  /** Not worth following up; only a student who has never paid can be. */
  isInvalid?: boolean
  /** The latest loss, which counts while the state is "流失"; `at` in milliseconds. */
  runOff?: { at: number; tagId?: Id }
  remark?: string
  /** yyyy/MM/dd */
  createDate: string
  /** HH:mm */
  createTime?: string
  /** The teacher by whose code the parents registered the child. */
  promotionTeacherId?: Id
}

/** A parent's link to one student; the links of an institution with the same phone are one person's. */
export interface Parent {
  id: Id
  enrollId: Id
  name: string
  phone: string
  /** Such as 妈妈. */
  role: string
  portraitLink?: string
  /** Where it is absent, the role tells. */
  isMale?: boolean
  /** yyyy/MM/dd */
  birthday?: string
  addressId?: Id
  /** Has signed in to the parents' app. */
  isActive: boolean
  /** What became of the last invitation to do so. */
  invitation?: 'open' | 'declined'
}

export interface StudentLabel {
  id: Id
  orgId: Id
  name: string
}

/** One of an institution's reasons for which students are lost. */
export interface RunOffTag {
  id: Id
  orgId: Id
  content: string
}

/** A course that a student has shown interest in; the trial lessons of that course stand under it. */
export interface CourseIntent {
  id: Id
  enrollId: Id
  courseId: Id
  state: '有意向' | '无意向'
  /** The trial that was last entered with a status; the day as yyyy/MM/dd. */
  trial?: { classhourId?: Id; orgTeacherId: Id; date: string; payer?: string; trialChargeId?: Id }
}

/** One entry in the history of the contact with a family. */
export interface FollowUp {
  id: Id
  enrollId: Id
  /** "学员跟进" for a daily record, "变更学员状态", or another kind; empty where it records a task. */
  type: string
  taskId?: Id
  orgTeacherId?: Id
  /** Milliseconds. */
  madeAt: number
  /** Each a label, "：" and a value. */
  lines: string[]
  medias?: MediaItem[]
  /** What is planned next; the day as yyyy/MM/dd, or empty. */
  next?: { date: string; content: string }
}

/** A contact with a family that is due. "日常记录" is one that a teacher has planned. */
export interface FollowTask {
  id: Id
  enrollId: Id
  type: FollowTaskType
  orgTeacherId?: Id
  /** yyyy/MM/dd; the same day twice for a teacher's own plan. */
  startDate: string
  endDate: string
  content: string
  isDone: boolean
  /** How the family answered. */
  intention?: Intention
}
