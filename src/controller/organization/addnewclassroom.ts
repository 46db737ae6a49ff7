import { reactive } from 'vue'
import { back } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { geturl } from '@/service/handOver/bags'
import { take } from '@/service/handOver/handOver'
import { data } from '@/service/handOver/scratchPad'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'

/** Creates a place where classes are held. */
export function addNewClassroomCtrl() {
  /** Another screen waits for the new venue. Once this one is left, nobody does. */
  const isAwaited = take(data.jiaowu, 'addRoomId') !== ''
  geturl.thisUrl = 'addnewclassroom'
  const form = reactive({ classroomName: '', personLimit: '', detailInfo: '' })

  async function save() {
    const { classroomName, personLimit, detailInfo } = form
    if (!classroomName) return showAlert('请输入场地名称')
    if (!Number(personLimit)) return showAlert('请输入可容纳人数')
    const venue = { orgId: getLogin.orgId, name: classroomName, personLimit: Number(personLimit), detailInfo }
    const { id } = await change('/classroom/create', venue, { confirmedBy: 'id' })
    if (isAwaited) data.jiaowu.addRoomId = id
    back()
  }

  return { form, save }
}
