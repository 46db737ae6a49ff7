import type { AttendanceState, Classhour, ClasshourStudent, Phase } from './classhour'
import type { Count } from './count'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'

/** A class hour as the screens around it head their pages. */
export type NamedClasshour = Omit<Classhour, 'type'>

/** A class hour with its preparation and its summary, once they are loaded. */
export interface Lesson extends NamedClasshour {
  front?: Preparation
  after?: Summary
}

/** Where it is worked on: the teaching tab, or the workspace of the academic staff. */
export type TeachingPlace = '教学' | '教务'

/** One of the teacher's own class hours. */
export interface TeachingClasshour extends NamedClasshour {
  classId: Id
  /** Such as "周三". */
  week: string
  /** It is today. */
  type?: boolean
  types: Phase[]
}

/** A lesson of the headquarters, with the number of its files of each kind. */
export interface LessonInfo {
  id: Id
  courseId: Id
  img: string
  name: string
  teachingPlanNum?: number
  coursewareNum?: number
  teachingMaterial?: number
  imgNum?: number
  videoNum?: number
}

/** How a class hour is prepared. */
export interface Preparation {
  theme?: string
  /** The handout. */
  content?: string
  medias: MediaItem[]
  /** For each of `medias`, the id by which it is removed. */
  classhourMediaIds: Id[]
  /** The parents were sent the preview. */
  isNoticePush: boolean
  lessonInfo?: LessonInfo | '' | null
  /** The right to that lesson has run out. */
  isExpire: boolean
  /** The teacher may attach a lesson of the headquarters. */
  isHeadquartersCourse: boolean
}

/** "缺勤" is an absence of which the service decides the kind. */
export type TeachingMark = AttendanceState | '缺勤'

export interface TeachingStudent extends Omit<ClasshourStudent, 'id' | 'state' | 'aliasName' | 'spendType'> {
  /** A trial has its booking in place of the student. */
  stuId?: Id
  enrollAuditionId?: Id
  type: TeachingMark
  temporaryInto: boolean
  temporaryAddclass: boolean
  /** The parents asked for leave beforehand. */
  leaveAdvance?: boolean | number | string | null
}

/** A class hour's attendance as its teacher takes it. */
export interface InClassRecord {
  classStudentList: TeachingStudent[]
  isTeacherSign: boolean
  /** Signed in as the main teacher. */
  isConductClassTeacher: boolean
  canCheckAttendance: boolean
  /** The teacher may add students. */
  isChangeClasshourAdmin: boolean
  courseId: Id
  className: string
  courseIco: string
}

export interface SummaryStudent {
  id: Id
  stuId: Id
  enrollId: Id
  name: string
  img: string
  isActive: boolean
  /** The kind of the student's record in the feed: 1 of a student of the school, 6 of one on trial. */
  type: 1 | 6
  isComment: boolean
  /** Works and comment are published. */
  isPush: boolean
  isDraft: boolean
  worksNum: Count
}

/** How far the work after a class hour has come. */
export interface Summary {
  theme?: string
  /** The teacher's own notes. */
  summaryComment?: string
  isClassPublished: boolean
  isZuoYePublished: boolean
  /** How many have handed their homework in. */
  zuoYeCompletion: Count | string
  /** Empty until attendance is taken. */
  stuList: SummaryStudent[]
}

export type PreviewItem = { type: '文本'; txt: string } | { type: '图片' | '视频' | '音频'; media: MediaItem }

/** What parents are told before a lesson. */
export interface PerClasshourNotice {
  /** The main teacher who is shown; empty for none. */
  teachId: Id
  teachName: string
  teachIco: string
  contents: PreviewItem[]
}

/** The look of an institution's shared pages. */
export interface OrgShareSet {
  bgColor: string
  topBanner: string
  topTextColor: string
  buttonColor: string
  orgCard: string
}

/** The duties that count when a class hour is judged done: attendance, preparation, summary. */
export interface Supervision {
  isReduceHour: boolean
  isCourseFront: boolean
  isCourseAfter: boolean
}
