/*
 * Builds what is shown of headquarters courses and their lessons, from a small card up to the full
 * course page and the courseware of a single class hour. The larger shapes are spread from the
 * smaller ones, so a change to a card or to a lesson summary reaches the shapes that contain it.
 * Questions of port holders, viewers and expiry are answered by the rules, and this code turns the
 * answers into rows.
 */
import type {
  CourseLessons,
  FoundInPack,
  HeadquartersCourseInfo,
  LessonFiles,
  PackCourse,
} from '@/records/headquarters'
import type { LessonInfo, Preparation } from '@/records/teaching'
import type { ClassHour, HeadquartersCourse, HeadquartersLesson, OrgTeacher } from '../records'
import {
  courseOf,
  coursesIn,
  isExpired,
  lessonsIn,
  linkedCourses,
  mayDistribute,
  otherPortHolders,
  packOf,
  portHolders,
  stateOf,
  viewersOf,
} from '../rules/teaching/headquarters'
import { staffCard } from '../rules/teaching/works'
import type { Store } from '../store'

type Kind = HeadquartersLesson['files'][number]['kind']

const filesOf = ({ files }: HeadquartersLesson, wanted: Kind) => files.filter(({ kind }) => kind === wanted)

export const lessonInfo = (lesson: HeadquartersLesson): LessonInfo => ({
  id: lesson.id,
  courseId: lesson.headquartersCourseId,
  img: lesson.img,
  name: lesson.name,
  teachingPlanNum: filesOf(lesson, '教案').length,
  coursewareNum: filesOf(lesson, '课件').length,
  teachingMaterial: filesOf(lesson, '教材').length,
  imgNum: filesOf(lesson, '素材').length,
  videoNum: lesson.videos.length,
})

/** Without the right the files are named, but their addresses are kept back. */
export function lessonFiles(lesson: HeadquartersLesson, isGrant: boolean): LessonFiles {
  // The page list is emptied rather than left out, so a reader without the right still gets the
  // same shape with the file names in it.
  const listOf = (kind: Kind) =>
    filesOf(lesson, kind).map(({ name, pages }) => ({
      name,
      imgList: isGrant ? pages.map((originUrl) => ({ originUrl })) : [],
    }))
  // A video without the right is cut down to its poster address; with the right it passes through
  // whole.
  return {
    isGrant,
    teachingPlanList: listOf('教案'),
    coursewareList: listOf('课件'),
    teachingMaterialList: listOf('教材'),
    imgList: listOf('素材'),
    videoList: lesson.videos.map((video) => (isGrant ? video : { posterVideoUrl: video.posterVideoUrl })),
  }
}

/**
 * An id whose course is no longer in the store is dropped by the empty array, so the list may be
 * shorter than linkedCourseIds.
 */
const linksOf = (store: Store, { linkedCourseIds }: HeadquartersCourse) =>
  linkedCourseIds.flatMap((id) => store.courses.get(id) ?? []).map(({ id, name }) => ({ id, name }))

/**
 * The name lookup is asserted, so each viewer that the rules return must still have a record among
 * the organisation's teachers.
 */
const viewerRows = (store: Store, course: HeadquartersCourse) =>
  viewersOf(store, course).map(({ orgTeacherId: id, isAll }) => ({
    id,
    isAll,
    name: store.orgTeachers.get(id)!.name,
    img: staffCard(store, id).img,
  }))

/**
 * Two rows named A and B give "A | B"; no rows give an empty string.
 */
const joined = (rows: { name: string }[]) => rows.map(({ name }) => name).join(' | ')

export function courseCard(store: Store, course: HeadquartersCourse) {
  const { id, img, name, age } = course
  return { id, img, name, age, lessonNum: lessonsIn(store, course).length, linkCourse: joined(linksOf(store, course)) }
}

export const packCourse = (store: Store, course: HeadquartersCourse, now: Date): PackCourse => ({
  ...courseCard(store, course),
  state: stateOf(course, now),
  grantTeacher: joined(viewerRows(store, course)),
})

export const foundIn = (store: Store, course: HeadquartersCourse): FoundInPack => ({
  productPackage: packOf(store, course).name,
  productPackageId: course.packId,
})

export const courseLessons = ({ age }: HeadquartersCourse, lessons: readonly HeadquartersLesson[]): CourseLessons => ({
  age,
  lessonNum: lessons.length,
  lessonList: lessons.map(lessonInfo),
})

export function courseInfo(store: Store, course: HeadquartersCourse): HeadquartersCourseInfo {
  const pack = packOf(store, course)
  // Free ports are counted over the whole pack, not this course: holders are gathered from the
  // pack's courses and taken from its total. With 5 ports and 7 holders the result is held at 0
  // instead of -2.
  return {
    id: course.id,
    name: course.name,
    grantNum: Math.max(0, pack.totalPortNum - portHolders(store, coursesIn(store, pack)).length),
    coursePackGrantTeacher: otherPortHolders(store, course),
    linkCourse: linksOf(store, course),
    grantTeacher: viewerRows(store, course),
    ...courseLessons(course, lessonsIn(store, course)),
  }
}

/** What the preparation of a class hour says of its courseware. */
export function attachedLesson(
  store: Store,
  hour: ClassHour,
  member: OrgTeacher,
  now: Date,
): Pick<Preparation, 'lessonInfo' | 'isExpire' | 'isHeadquartersCourse'> {
  // An hour may have no lesson attached, or one that the store lacks; both give undefined here.
  const lesson = store.headquartersLessons.get(hour.lessonId)
  // Without a lesson the info is null and nothing counts as expired. The last flag does not look
  // at the lesson: it needs the member's right to distribute and at least one linked course, so it
  // can be true while lessonInfo is null.
  return {
    lessonInfo: lesson ? lessonInfo(lesson) : null,
    isExpire: lesson !== undefined && isExpired(store, courseOf(store, lesson), now),
    isHeadquartersCourse: mayDistribute(store, member) && linkedCourses(store, hour).length > 0,
  }
}
