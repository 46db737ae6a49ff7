/*
 * Deletes one class in steps that each can stop it: the attendance check, the user's consent and a
 * second look at the roster. Only after the service call is the kept class list trimmed.
 */
import { confirmAlert, showAlert } from '@/app/prompts'
import type { ClassRow } from '@/records/classInfo'
import { keptLists } from '@/service/classes/keptLists'
import { change, req } from '@/service/remote/requests'
import { removeArrayElement } from '@/service/text/listHelpers'
import { refuseIfJoined } from './useRoster'

/** Deletes a class without attendance records, if the user agrees; tells whether it is gone. */
export async function deleteClass({ id, name, isDelete }: Pick<ClassRow, 'id' | 'name' | 'isDelete'>) {
  if (!isDelete) {
    await showAlert('该班级已有学员考勤记录，不可删除')
    return false
  }
  const { stuIds } = await req('/jiaowu/getClass', { classId: id })
  const students = stuIds.length ? `\n班级内有${stuIds.length}名学员。` : ''
  if (!(await confirmAlert(`您是否确认删除${name}班？${students}`))) return false
  // Students may join while the question is open, so the roster is compared with the `stuIds` that
  // the user was told of.
  await refuseIfJoined(id, stuIds)
  await change('/classes/deleteclassbyclassid', { id })
  const { classList } = keptLists
  if (classList) removeArrayElement(classList, id)
  return true
}
