import { type Context, Refused } from '../../context'
import type { Course } from '../../records'
import type { Store } from '../../store'
import { canDeleteClass } from './classes'

/** Yuan for a class hour, by the course's fee standard. */
export const unitPriceOf = (store: Store, { spendId }: Pick<Course, 'spendId'>) =>
  Number(store.priceStandards.get(spendId)?.unitPriceStandard)

/** A course goes only while none of its classes has attendance records. */
export const canDeleteCourse = (store: Store, { id }: Course) =>
  store.classes.where('courseId', id).every((each) => canDeleteClass(store, each))

/** Students have paid for the course by its fee standard. */
export const isPaidFor = (store: Store, { id }: Course) => store.charges.where('courseId', id).length > 0

/** The course, for a member of its institution. */
export function courseOf({ store, memberOf }: Context, id: number): Course {
  const course = store.courses.get(id)
  if (!course) throw new Refused('该课程已被删除')
  memberOf(course.orgId)
  return course
}
