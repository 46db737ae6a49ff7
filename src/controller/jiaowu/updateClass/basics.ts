/*
 * Changes a class's name, course and openness, each by a question to the user and then the shared
 * `save`, which stores the field and reads the class again. An answer that is withheld or not
 * accepted saves nothing.
 */
import { ask } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import { acceptsName } from '@/service/classes/classSchedule'
import { isSame } from '@/service/text/listHelpers'
import { newRulesNote } from '../courseForm'
import { rename } from '../rename'
import type { StoredClass } from './storedClass'

/** Name, course and openness of a class. */
export function useBasics({ json, save }: StoredClass) {
  const editName = () =>
    rename('班级名称', json.value.name, async (name) => {
      if (!(await acceptsName({ ...json.value, name }))) return false
      await save({ name })
    })

  async function selectCourse() {
    const { courseId } = json.value
    const [chosen] = (await ask('TU411SelectPreCourse', { dataSource: 2, funSource: 3, courseId })) ?? []
    // Backing out yields an empty list; picking the current course again neither saves nor shows
    // the note.
    if (!chosen || isSame(chosen.courseId, courseId)) return
    await save({ courseId: chosen.courseId })
    await showAlert(newRulesNote)
  }

  async function isOpenChange(isOpen: boolean) {
    const question = '关闭后，老师将无法在教学模块查看打考勤，家长无法收到该班级的消息提醒，确认关闭吗？'
    // Opening goes straight through; only closing asks.
    if (isOpen || (await confirmAlert(question))) await save({ isOpen })
  }

  return { editName, selectCourse, isOpenChange }
}
