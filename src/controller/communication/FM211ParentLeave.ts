import { confirmAlert, showAlert } from '@/app/prompts'
import type { MessageDetail } from '@/records/message'
import { askEntries, markStudent } from '@/service/classes/markStudent'
import { announce } from '@/service/remote/announcements'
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
    const decided = (await askEntries(mark)).at(0)?.state
    const isOther = decided && decided !== '未处理' && decided !== state
    if (isOther && !(await confirmAlert(`该学员已被设为${decided}，确认改为${state}吗？`))) return
    await markStudent(mark, decided)
    announce('attendance', 'charges')
    await showAlert(`设置${state}成功。`)
  }

  return { message, isAhead, setKaoQin }
}
