import type { CourseChoice, CourseRow } from '@/records/course'
import type { Course } from '../records'
import type { Store } from '../store'

const showAge = ({ age }: Course) => age.join('-')

const classesOf = ({ classes }: Store, { id }: Course) => classes.filter(({ courseId }) => courseId === id)

/** A course goes only while none of its classes has attendance records. */
export function canDeleteCourse(store: Store, course: Course): boolean {
  const classIds = new Set(classesOf(store, course).map(({ id }) => id))
  const isOfCourse = (classhourId: number) => classIds.has(store.classHours.get(classhourId)?.classId ?? 0)
  return !store.studentAttendance.find(({ classhourId, state }) => state !== '未处理' && isOfCourse(classhourId))
}

/** A course in the academic-affairs tab; what creates or changes one answers with it too. */
export function courseRow(store: Store, course: Course): CourseRow {
  const { id, name, courseImg, isCourse, courseTotalNum, weekNum, stuNum, courseType, subject, spendId } = course
  return {
    id,
    name,
    imgUrl: courseImg,
    state: isCourse ? '已开课' : '已关闭',
    hasClass: classesOf(store, course).length > 0,
    age: showAge(course),
    totalNum: courseTotalNum,
    weekNum,
    classNum: stuNum,
    courseType,
    subject,
    info: `${courseType}|${store.priceStandards.get(spendId)?.unitPriceStandard}元/课时`,
    time: id,
    isDelete: canDeleteCourse(store, course),
  }
}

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
