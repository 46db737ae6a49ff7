import { onActivated } from 'vue'
import { backTo, go, useGoBack } from '@/app/history'
import { myCache } from '@/service/handOver/bags'
import { restart, take } from '@/service/handOver/handOver'
import { data } from '@/service/handOver/scratchPad'
import { announce } from '@/service/remote/announcements'
import { deleteClass } from './deleteClass'
import { useStoredClass } from './updateClass/storedClass'

/** Shows a class, whose fields are changed one by one by those who may. */
export function updateClassCtrl() {
  const { jiaowu } = data
  const stored = useStoredClass()
  const { json } = stored

  let caller = 'my.jiaowuMain'
  onActivated(() => {
    caller = take(jiaowu, 'classBR') || caller
  })

  const goBack = () => backTo(caller)
  useGoBack(goBack)

  function adjustClassHours() {
    restart(myCache, { fromURL: 'updateClass', toURL: 'ACHClassHour', id: json.value.id })
    return go('ACHClassHour')
  }

  async function remove() {
    if (!(await deleteClass(json.value))) return
    announce('classes')
    await goBack()
  }

  return { stored, adjustClassHours, remove }
}
