/*
 * Checks the input for a new venue, creates it, and answers the screen that asked with the new id.
 */
import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'

/** Creates a place where classes are held. */
export function addNewClassroomCtrl() {
  const { answer } = useScreen('addnewclassroom')
  const form = reactive({ classroomName: '', personLimit: '', detailInfo: '' })

  async function save() {
    const { classroomName, personLimit, detailInfo } = form
    if (!classroomName) return showAlert('请输入场地名称')
    // `Number('')` and `Number('0')` are both 0, and other text gives NaN, so all of these are
    // refused.
    if (!Number(personLimit)) return showAlert('请输入可容纳人数')
    const venue = { orgId: getLogin.orgId, name: classroomName, personLimit: Number(personLimit), detailInfo }
    const { id } = await change('/classroom/create', venue)
    shortToast('保存成功')
    await answer(id)
  }

  return { form, save }
}
