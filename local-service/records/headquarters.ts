import type { Id } from './id'

/** Courses that a headquarters has sold to one of its campuses. */
export interface CoursePack {
  id: Id
  orgId: Id
  name: string
  /** So many teachers may view its courses. */
  totalPortNum: number
  /** The last day of the right to it. */
  endDate: string
}

export interface HeadquartersCourse {
  id: Id
  packId: Id
  name: string
  img: string
  age: string
  /** When the campus's copy is ready, in milliseconds; absent until one is asked for. */
  readyAt?: number
  /** The headquarters has a newer version than that copy. */
  isOutdated: boolean
  /** The campus's own courses in whose class hours it is taught. */
  linkedCourseIds: Id[]
  /** Without `isAll`, only the lessons that are attached to the teacher's class hours. */
  viewers: { orgTeacherId: Id; isAll: boolean }[]
}

export interface HeadquartersLesson {
  id: Id
  headquartersCourseId: Id
  name: string
  img: string
  /** `pages` are the addresses of pictures. */
  files: { kind: '教案' | '课件' | '教材' | '素材'; name: string; pages: string[] }[]
  videos: { mediaUrl: string; posterVideoUrl: string }[]
}
