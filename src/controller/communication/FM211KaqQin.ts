import { go, useGoBack } from '@/app/history'
import type { AttendanceReminder } from '@/records/message'
import { getRole, getRoleAnd } from '@/service/session/permissions'
import { useMessage } from './message/useMessage'

/** The class hours whose attendance isn't finished, and the way to each. */
export function FM211KaqQinCtrl() {
  const message = useMessage('FM211KaqQin', { onEveryEntry: true })
  useGoBack(message.back)

  /** A teacher can run out of time; those who look after all classes can't. */
  function offerFor({ isOvertime }: AttendanceReminder) {
    if (getRoleAnd(['jiaowu_tag', 'jiaowu_all_tag'])) return '查看'
    if (getRole(['jiaoxue_tag'])) return isOvertime ? '超时' : '查看'
  }

  const look = ({ classId, classhourId }: AttendanceReminder) =>
    getRole(['jiaowu_tag'])
      ? go('jiaowuKaoQin', { id: classId, classhourid: classhourId })
      : go('my.REteach', { classhourId })

  return { message, offerFor, look }
}
