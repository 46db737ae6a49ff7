import { writes } from './contract'
import { ids } from './fields'

export default {
  '/teacherexperience/deleteteacherexperience': writes<unknown>()({ teacherExperienceIdList: ids }),
}
