/*
 * Offers classes of an institution to pick from, either around one enrolment or page by page. Both
 * lists narrow by name through classesNamed and take their rows from rowOf, which adds the course
 * id to the shared choice.
 */
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import type { Class, Id } from '../../records'
import { classChoice } from '../../rows/wizards'
import { isPlaceOn } from '../../rules/classes/classStudents'
import { ownEnrollment } from '../../rules/students/students'
import type { Store } from '../../store'

/**
 * The match is case-sensitive, and empty text lets every class of the institution through.
 */
const classesNamed = (store: Store, orgId: Id, text = '') =>
  store.classes.where('orgId', orgId).filter(({ name }) => name.includes(text))

const rowOf = (store: Store, ownClass: Class) => ({ ...classChoice(store, ownClass), courseId: ownClass.courseId })

export default {
  /** The open classes that the student is in, then those that they can change to. */
  getclassnamebyenrollid({ name, enrollId }, context) {
    const { store } = context
    const { orgId } = ownEnrollment(context, enrollId)
    const places = store.classStudents
      .where('enrollId', enrollId)
      .filter((each) => isPlaceOn(each, dateToStr(context.now)))
    const isOwn = ({ id }: Class) => places.some(({ classId }) => classId === id)
    const open = classesNamed(store, orgId, name).filter(({ isOpen }) => isOpen)
    // Filtering twice keeps the order within each group: with A, B and C open and the student only
    // in C, the result is C, A, B.
    const offered = [...open.filter(isOwn), ...open.filter((each) => !isOwn(each))]
    return { classesForSelectList: offered.map((each) => rowOf(store, each)) }
  },

  // Pages count from 1, so page 2 with num 10 takes the items at index 10 to 19.
  getclassinfobyorgidandcoursetypeandsubjectidandclassname: ({ orgId, name, page, num }, { store, memberOf }) => ({
    classInfoList: classesNamed(store, memberOf(orgId).orgId, name)
      .slice((page - 1) * num, page * num)
      .map((each) => rowOf(store, each)),
  }),
} satisfies Actions<'classes'>
