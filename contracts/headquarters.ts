import { type Result, reads, writes } from './contract'
import { id, orEmpty } from './fields'

export default {
  /** Whether the institution works with a headquarters, and the caller may see its courseware. */
  '/headquarters/getIsHeadquarters': reads<{ result: boolean; grant: boolean }>()({ orgId: id }),
  /** Empty ids take the attached lesson off the class hour. */
  '/headquarters/setClasshourHeadquartersLesson': writes<Result>()({
    orgTeacherId: id,
    classhourId: id,
    courseId: orEmpty(id),
    lessonId: orEmpty(id),
  }),
}
