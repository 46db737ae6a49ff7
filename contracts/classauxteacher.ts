import { writes } from './contract'
import { id, ids } from './fields'

export default {
  '/classauxteacher/deletebyclassidandteacherid': writes<unknown>()({ classId: id, teacherId: id }),
  '/classauxteacher/createlistbyclassid': writes<unknown>()({ classId: id, teacherIdList: ids }),
}
