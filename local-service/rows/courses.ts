import type { CourseChoice, CourseRow } from '@/records/course'
import type { Course, OrgTeacher } from '../records'
import { canDeleteClass } from '../rules/classes'
import type { Store } from '../store'

const showAge = ({ age }: Course) => age.join('-')

/** A course goes only while none of its classes has attendance records. */
export const canDeleteCourse = (store: Store, { id }: Course) =>
  store.classes.where('courseId', id).every((each) => canDeleteClass(store, each))

/** A course in the academic-affairs tab; what creates or changes one answers with it too. */
export function courseRow(store: Store, course: Course): CourseRow {
  const { id, name, courseImg, isCourse, courseTotalNum, weekNum, stuNum, courseType, subject, spendId } = course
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
    info: `${courseType}|${Number(store.priceStandards.get(spendId)?.unitPriceStandard)}元/课时`,
    time: id,
    isDelete: canDeleteCourse(store, course),
  }
}

export const courseRows = (store: Store, { orgId }: OrgTeacher) =>
  store.courses.where('orgId', orgId).map((each) => courseRow(store, each))

/** A course in the pickers. */
export function courseChoice(store: Store, course: Course): CourseChoice {
  const { id, name, courseImg, courseType, isCourse, spendId } = course
  return {
    id,
    name,
    imgUrl: courseImg,
    age: showAge(course),
    model: courseType,
    isOpen: isCourse,
    priceStandardId: spendId,
    unitPrice: Number(store.priceStandards.get(spendId)?.unitPriceStandard),
  }
}
