import { sets } from './contract'
import { id, ids } from './fields'

export default {
  '/classauxteacher/deletebyclassidandteacherid': sets<unknown, 'anyReply'>(['classes'])({
    classId: id,
    teacherId: id,
  }),
  '/classauxteacher/createlistbyclassid': sets<unknown, 'anyReply'>(['classes'])({ classId: id, teacherIdList: ids }),
}
