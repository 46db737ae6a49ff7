import type { Count } from './count'
import type { Id } from './id'
import type { MediaItem } from './mediaItem'
import type { LessonInfo } from './teaching'

/** A course of the headquarters as a card shows it. */
export interface HeadquartersCourse {
  id: Id
  img: string
  name: string
  /** Such as "4-6". */
  age: string
  lessonNum: Count
  /** The names of the campus's courses that it is linked to, joined by " | ". */
  linkCourse?: string
}

/** A course as those see it who distribute it. */
export interface PackCourse extends HeadquartersCourse {
  /** How far the campus's copy is prepared: 未生成, 生成中, 需更新 or 已生成. */
  state: string
  /** The names of those who may view it, joined by " | ". */
  grantTeacher?: string
}

/** A port is the seat of a teacher who may view any of the pack's courses. */
export interface CoursePack {
  coursePackId: Id
  name: string
  usedPortNum: Count
  totalPortNum: Count
  courseList: PackCourse[]
}

/** The pack that something was found in. */
export interface FoundInPack {
  productPackage: string
  productPackageId: Id
}

export type FoundLesson = LessonInfo & FoundInPack & { courseName: string }

/** A teacher who may view a course: all its lessons with `isAll`, else those given to the teacher's classes. */
export interface CourseViewer {
  id: Id
  img: string
  name: string
  isAll: boolean
}

export interface CourseLessons {
  age: string
  lessonNum: Count
  lessonList: LessonInfo[]
}

export interface HeadquartersCourseInfo extends CourseLessons {
  id: Id
  name: string
  /** The pack's free ports. */
  grantNum: Count
  /** Those who hold a port through another course of the pack. */
  coursePackGrantTeacher?: Id[]
  linkCourse: { id: Id; name: string }[]
  grantTeacher: CourseViewer[]
}

/** A document, with its pages as pictures. */
export interface LessonFile {
  name: string
  imgList: Pick<MediaItem, 'originUrl'>[]
}

export interface LessonFiles {
  /** The signed-in teacher may open them. */
  isGrant: boolean
  /** The campus in degrees, and the metres around it within which they open. */
  latitude?: number
  longitude?: number
  secretRadius?: number
  teachingPlanList?: LessonFile[]
  coursewareList?: LessonFile[]
  teachingMaterialList?: LessonFile[]
  /** Material, whose names carry their extension. */
  imgList?: LessonFile[]
  videoList: Pick<MediaItem, 'mediaUrl' | 'posterVideoUrl'>[]
}

export interface HeadquartersTeacher {
  /** The teacher's id within the institution. */
  teacherId: Id
  name: string
  aliasName: string
  portraitLink: string
}
