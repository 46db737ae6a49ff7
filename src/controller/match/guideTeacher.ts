/*
 * Asks for a guide teacher, handing over the current one as already checked, and uses aliasname
 * where the chosen teacher's name is empty.
 */
import { ask } from '@/app/history'
import type { Id } from '@/records/id'

/** Resolves with nothing when none was chosen. */
export async function chooseGuideTeacher(currentId?: Id) {
  const hascheckedlist = currentId ? [currentId] : []
  const [teacher] = (await ask('selectTeachCommon', { title: '选择指导老师', hascheckedlist, hideClear: true })) ?? []
  return teacher ? { teachId: teacher.orgTeacherId, teachName: teacher.name || teacher.aliasname } : undefined
}
