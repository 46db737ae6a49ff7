import { sets } from './contract'
import { id, ids } from './fields'

export default {
  '/classauxteacher/deletebyclassidandteacherid': sets<unknown>()({ classId: id, teacherId: id }),
  '/classauxteacher/createlistbyclassid': sets<unknown>()({ classId: id, teacherIdList: ids }),
}
