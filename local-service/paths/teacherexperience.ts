import type { Actions } from '../context'
import { ownTeacher } from '../rules/staff/ownTeacher'

export default {
  /** What is gone already, or isn't the caller's, is passed over. */
  deleteteacherexperience({ teacherExperienceIdList: removed }, context) {
    const teacher = ownTeacher(context)
    teacher.experiences = teacher.experiences?.filter(({ id }) => !removed.includes(id))
    return {}
  },
} satisfies Actions<'teacherexperience'>
