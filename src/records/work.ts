import type { Count } from './count'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'
import type { Reactions } from './reactions'

/** Names an item of the feed. */
export interface FeedKey {
  id: Id
  /** 1 and 6 a student's works, 2 a class message, 3 a dynamic, 4 a community post, 9 a picture. */
  type: number
}

/** An item of the feed. */
export interface WorkRecord extends FeedKey, Reactions {
  name: string
  headImg: string
  time: string
  /** The signed-in teacher may delete it. */
  isDelete: boolean
  teacherName: string
  teacherSay: string
  audio?: MediaItem | null
  theme?: string
  medias: MediaItem[]
  /** Class, date, day of the week and times, with blanks between them. */
  classhourName?: string
  classhourId?: Id
  className?: string
  stuId?: Id
  enrollId?: Id
  shareTitle?: string
}

/** The students of a class hour, under its heading. */
export interface ClasshourStudents<Student> {
  className: string
  classhourDatetime: string
  studentInfoList: Student[]
}

export interface REStudent {
  stuId: Id
  /** The kind of the student's record, which is also that of its item in the feed. */
  type: number
  stuName: string
  aliasname: string
  stuImg: string
}

/** The after-class record of one student in one class hour. */
export interface REInfo {
  courseRemark?: string | null
  medias: MediaItem[]
  audio?: MediaItem | null
  /** It is published to the parents. */
  isPush: boolean
  isDraft: boolean
  /** Its item in the feed; a record that was never saved may have none. */
  contentId?: Id
  id?: Id
  type: number
  shareTitle?: string
  /** The numbers of likes and of comments. */
  giveNum: Count
  newNum: Count
  /** There are new comments. */
  isNew: boolean
  isTranscodingFail: boolean
}

export interface PhraseGroup {
  title: string
  goodList?: string[]
  badList?: string[]
}

/** An institution's ready-made phrases: on how students behave in class, and on their skill. */
export interface CommonWords {
  classPerformanceList?: PhraseGroup[]
  classCommentList?: PhraseGroup[]
}

/** A student's works and comment of one class hour; `imgUrl` is the teacher's portrait. */
export interface ClassResult extends FeedKey {
  imgUrl: string
  teachName: string
  audio?: MediaItem | '' | null
  theme: string
  teacherSay: string
  medias?: MediaItem[]
  classDate: string
  giveNum: Count
  newNum: Count
  new: boolean
}

export interface ClassResults {
  imgUrl: string
  name: string
  courseType: string
  classDates: string
  /** The number of the class's class hours. */
  classTime: Count
  remarks?: ClassResult[]
}

/** One to five stars and a remark on a student's class hour; `datetime` is in milliseconds. */
export interface Rating {
  mark: number
  comment: string
  datetime: number
}

/** What the teacher wrote on a student after a class hour, and how parents and staff rate it. */
export interface StudentReview {
  commentTeacherAliasname: string
  commentTeacherPortraitLink: string
  commentDatetime: string
  comment: string
  mediaLinkList?: string[]
  mediaNum: Count
  isUserRemarked: boolean
  userRemark?: Rating
  classhourStuRemarkList?: (Rating & {
    id: Id
    stuId: Id
    classhourId: Id
    userId: Id
    userAliasname: string
    portrait_link: string
  })[]
}

/** A class with the class hours that can be reviewed. */
export interface ReviewedClass {
  className: string
  teacherAliasname: string
  /** The number of class hours held. */
  finshedTimes: Count
  classhourInfoList?: { classhourId: Id; datetime: string }[]
}
