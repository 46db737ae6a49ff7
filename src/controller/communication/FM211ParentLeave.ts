import { confirmAlert, showAlert } from '@/app/prompts'
import type { MessageDetail } from '@/records/message'
import { askEntries, refuseIfDecided } from '@/service/classes/markStudent'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { slashed } from '@/service/values/days'
import { useMessage } from './message/useMessage'

type Leave = MessageDetail<'FM211ParentLeave'>

/** Nobody is absent from a lesson of a later day. */
const isAhead = ({ classhours = '' }: Leave) => new Date(slashed(classhours.split(' ')[0])) > new Date()

/** A parent's request for leave, which the teacher records as a leave or an absence. */
export function FM211ParentLeaveCtrl() {
  const message = useMessage('FM211ParentLeave')

  async function setKaoQin({ classhourId, stuId, enrollId, label }: Leave, state: '请假' | '旷课') {
    const mark = { classhourId, stuId, enrollId, label, state }
    const [stored] = await askEntries(mark)
    if (stored && stored.state !== '未处理' && stored.state !== state) {
      if (!(await confirmAlert(`该学员已被设为${stored.state}，确认改为${state}吗？`))) return
      await refuseIfDecided(mark, stored.state)
    }
    await change('/jiaowu/updateKaoQin', { ...mark, teacherId: getLogin.orgTeacherId })
    await showAlert(`设置${state}成功。`)
  }

  return { message, isAhead, setKaoQin }
}
