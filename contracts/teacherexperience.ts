/*
 * Declares the call that deletes teacher experience entries by their ids.
 */
import { sets } from './contract'
import { ids } from './fields'

export default {
  '/teacherexperience/deleteteacherexperience': sets<unknown, 'anyReply'>(['teachers'])({
    teacherExperienceIdList: ids,
  }),
}
