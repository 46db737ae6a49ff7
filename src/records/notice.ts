import type { Count } from './count'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'

/** Who gets a notice: members of the institution, and the students whose parents it goes to. */
export interface Recipients {
  teacherList: Id[]
  stuList: Id[]
}

interface Reachable {
  phone?: string
  portraitLink: string
  /** In the recipients of a sent notice: has opened it. */
  hasSee?: boolean
}

export interface TeacherGroups {
  notificationGetTeachersAndTag?: {
    tag: string
    teacher: (Reachable & { orgTeacherId: Id; name: string; aliasname: string })[]
  }[]
}

export interface StudentGroups {
  notificationGetStudentsAndTag?: {
    tag: string
    student: (Reachable & { stuId: Id; stuName: string; stuAliasname: string; stuAge?: number })[]
  }[]
}

export interface CourseClasses {
  courseId: Id
  courseName: string
  notificationGetClass: { classId: Id; className: string; hasStudent: boolean }[]
}

export const stuStatuses = ['全部', '待跟进', '在读学员', '流失学员'] as const
export type StuStatus = (typeof stuStatuses)[number]

export interface SentNoticeRow {
  id: Id
  imgUrl: string
  /** 0 is marked with a dot. */
  status: 0 | 1
  title: string
  datetime: string
  /** Markup. */
  content: string
}

export interface SentNotice {
  title: string
  /** Plain text. */
  content: string
  links?: string[]
  medias?: MediaItem[]
  /** How many it was sent to, where the service counts them, and how many of them have opened it. */
  wholeNum?: number
  hasSeeNum: Count
}
