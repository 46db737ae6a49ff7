import { onActivated } from 'vue'
import { back, go, previousScreen, useGoBack } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import { myCache } from '@/service/bags'
import { restart, take } from '@/service/handOver'
import { removeArrayElement } from '@/service/listHelpers'
import { req } from '@/service/requests'
import { data } from '@/service/scratchPad'
import { useStoredClass } from './updateClass/storedClass'

/** Shows a class, whose fields are changed one by one by those who may. */
export function updateClassCtrl() {
  const { jiaowu } = data
  const stored = useStoredClass()
  const { json, leaveFor } = stored

  let caller = 'my.jiaowuMain'
  onActivated(() => {
    caller = take(jiaowu, 'classBR') || caller
  })

  const goBack = async () => (previousScreen.value?.state.name === caller ? back() : go(caller))
  useGoBack(goBack)

  function adjustClassHours() {
    restart(myCache, { fromURL: 'updateClass', toURL: 'ACHClassHour', id: json.value.id })
    return leaveFor('ACHClassHour')
  }

  async function deleteClass() {
    const { id, name, isDelete } = json.value
    if (!isDelete) return showAlert('该班级已有学员考勤记录，不可删除')
    if (!(await confirmAlert(`您是否确认删除${name}班？`))) return
    if (!(await req('/classes/deleteclassbyclassid', { id }))) return showAlert('班级未能删除，请稍后再试。')
    if (jiaowu.classList) removeArrayElement(jiaowu.classList, id)
    jiaowu.isUpdate = true
    await goBack()
  }

  return { stored, adjustClassHours, deleteClass }
}
