import type { Count } from './count'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'
import type { Reactions, Remark } from './reactions'

/** A class hour's message to all its parents. */
export interface ClassMessageInfo {
  /** Its text. */
  homework?: string | null
  audio?: MediaItem | '' | null
  medias: MediaItem[]
  isPush: boolean
  /** Its item in the feed, once it is published. */
  contentId?: Id
  id?: Id
  type?: number
  shareTitle?: string
  /** The numbers of likes and of comments. */
  giveNum: Count
  newNum: Count
  /** There are new comments. */
  isNew: boolean
}

/** A class message, or a student's works and comment, as parents see it. */
export interface RemarkDetail extends Reactions {
  /** The teacher's portrait. */
  imgUrl: string
  teacherName: string
  courseType: string
  teacherSay: string
  medias?: MediaItem[]
  /** The institution. */
  groupName: string
  className: string
  teacherRemarkDateTime: string
  stuName?: string
}

/** The homework of a class hour. Its moments read "2026/12/22 周二 23:55", and are empty while they aren't set. */
export interface ZuoyeRecord {
  className: string
  classhourDatetime: string
  zuoye?: string | null
  medias?: MediaItem[]
  deadline?: string | null
  reviewStartDate?: string | null
  reviewEndDate?: string | null
  isTranscodingFail?: boolean
}

/** What was handed in for a student. */
export interface ZuoyeSubmission {
  id: Id
  stuName: string
  stuHeadImg: string
  uploadTime: string
  zuoye?: string
  medias?: MediaItem[]
  love?: string[]
  isLove: boolean
  otherRemarks?: Remark[]
  shareTitle?: string
}

/** A published homework with all that was handed in. */
export interface ZuoyeList {
  /** Of the teacher who set it. */
  headImg: string
  aliasname: string
  publishDatetime: string
  uploadNum: Count
  totalNum: Count
  zuoye?: string
  medias?: MediaItem[]
  deadline: string
  reviewDate?: string
  className?: string
  myName: string
  zuoyeList: ZuoyeSubmission[]
}
