import { go, useScreen } from '@/app/history'
import { deleteClass } from '@/component/classes/deleteClass'
import { useStoredClass } from './updateClass/storedClass'

/** Shows a class, whose fields are changed one by one by those who may. */
export function updateClassCtrl() {
  const { inputs, finish } = useScreen('updateClass')
  const stored = useStoredClass(inputs.classId)
  const { json } = stored

  const adjustClassHours = () =>
    go('ACHClassHour', { classId: inputs.classId, className: json.value.name, pageType: '修改班级' })

  async function remove() {
    if (await deleteClass(json.value)) await finish()
  }

  return { stored, adjustClassHours, remove }
}
