/*
 * Answers whether a course has at least one class, after memberOf was asked about its institution.
 */
import { type Actions, Refused } from '../../context'

export default {
  otoClassIs({ courseId }, { store, memberOf }) {
    const course = store.courses.get(courseId)
    if (!course) throw new Refused('该课程已被删除')
    memberOf(course.orgId)
    return store.classes.where('courseId', courseId).length > 0
  },
} satisfies Actions<'classes'>
