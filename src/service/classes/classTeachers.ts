import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { getRole } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'

interface Teachers {
  mainTeachId: Id
  pkTeachId?: Id | null
  bxTeachId?: readonly Id[] | null
}

/** Whether the signed-in teacher is one of a class's. */
export const isTeacherOf = ({ mainTeachId, pkTeachId, bxTeachId }: Teachers) =>
  [mainTeachId, pkTeachId, ...(bxTeachId ?? [])].some((id) => isSame(id, getLogin.orgTeacherId))

/** Whether the signed-in teacher may change a class and its students. */
export const mayManage = (teachers?: Teachers) =>
  getRole(['jiaowu_all_tag']) || (getRole(['jiaowu_self_tag']) && teachers !== undefined && isTeacherOf(teachers))
