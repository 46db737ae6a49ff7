import type { Course } from '../records'
import type { Store } from '../store'
import { canDeleteClass } from './classes'

/** Yuan for a class hour, by the course's fee standard. */
export const unitPriceOf = (store: Store, { spendId }: Pick<Course, 'spendId'>) =>
  Number(store.priceStandards.get(spendId)?.unitPriceStandard)

/** A course goes only while none of its classes has attendance records. */
export const canDeleteCourse = (store: Store, { id }: Course) =>
  store.classes.where('courseId', id).every((each) => canDeleteClass(store, each))

/** Students have paid for the course by its fee standard. */
export const isPaidFor = (store: Store, { id }: Course) => store.charges.where('courseId', id).length > 0
