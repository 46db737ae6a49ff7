import type { HandoverClass, HandoverStudent, HandoverTeacher } from '@/records/handover'
import { reads, sets } from '../contract'
import { id, ids } from '../fields'

/** Every teacher is named by the `orgTeacherId`. */
export default {
  '/admin/getHandoverTeachList': reads<{ teachList: HandoverTeacher[] }>()({ orgId: id }),
  '/admin/getTeachUnderStuList': reads<{ stus?: HandoverStudent[] }>()({ orgId: id, teachId: id }),
  '/admin/getTeachUnderClassList': reads<{ classList: HandoverClass[] }>()({ orgId: id, teachId: id }),
  '/admin/handoverTeach': sets<boolean>(['classes', 'classHours', 'students', 'teachers'])({
    orgId: id,
    teachId: id,
    handoverTeachId: id,
    stusId: ids,
    classsId: ids,
  }),
}
