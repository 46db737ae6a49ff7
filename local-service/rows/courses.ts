/*
 * Turns courses into rows for the course list and into choices for pickers. Both forms show the
 * age range and the unit price, which is asked of the course rules each time rather than read from
 * the course.
 */
import type { CourseChoice, CourseRow } from '@/records/course'
import type { Course, OrgTeacher } from '../records'
import { canDeleteCourse, unitPriceOf } from '../rules/classes/courses'
import type { Store } from '../store'

/**
 * Joins the bounds with a hyphen, so an age of 4 and 6 reads 4-6.
 */
const showAge = ({ age }: Course) => age.join('-')

/** A course in the academic-affairs tab; what creates or changes one answers with it too. */
export function courseRow(store: Store, course: Course): CourseRow {
  // The isCourse flag decides between 已开课 and 已关闭, while hasClass is looked up from the classes
  // that refer to the course.
  const { id, name, courseImg, isCourse, courseTotalNum, weekNum, stuNum, courseType, subject } = course
  return {
    id,
    name,
    imgUrl: courseImg,
    state: isCourse ? '已开课' : '已关闭',
    hasClass: store.classes.where('courseId', id).length > 0,
    age: showAge(course),
    totalNum: courseTotalNum,
    weekNum,
    classNum: stuNum,
    courseType,
    subject,
    info: `${courseType}|${unitPriceOf(store, course)}元/课时`,
    time: id,
    isDelete: canDeleteCourse(store, course),
  }
}

/**
 * Covers the whole organisation of the member, closed courses included.
 */
export const courseRows = (store: Store, { orgId }: OrgTeacher) =>
  store.courses.where('orgId', orgId).map((each) => courseRow(store, each))

/** A course in the pickers. */
export function courseChoice(store: Store, course: Course): CourseChoice {
  // Carries isCourse on as a plain flag, so a picker has to deal with closed courses itself.
  const { id, name, courseImg, courseType, isCourse, spendId } = course
  return {
    id,
    name,
    imgUrl: courseImg,
    age: showAge(course),
    model: courseType,
    isOpen: isCourse,
    priceStandardId: spendId,
    unitPrice: unitPriceOf(store, course),
  }
}
