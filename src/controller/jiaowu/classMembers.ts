import { ask } from '@/app/history'
import type { Id } from '@/records/id'
import { isSame } from '@/service/text/listHelpers'
import type { ClassForm } from './classForm'

/** Whoever becomes the main teacher of a new class is no longer its assistant or an alternate. */
export function setMainTeacher(form: ClassForm, id: Id): void {
  form.mainTeachId = id
  if (isSame(form.pkTeachId, id)) Object.assign(form, { pkTeachId: null, pkTeachName: '' })
  const position = form.bxTeachId?.findIndex((alternate) => isSame(alternate, id)) ?? -1
  if (position >= 0) for (const list of [form.bxTeachId!, form.bxTeachName]) list.splice(position, 1)
}

/** Lets the user choose the assistant (2) or the alternates (3) of a new class; nobody teaches it twice. */
export async function chooseTeachers(form: ClassForm, type: 2 | 3): Promise<void> {
  const assistants = form.pkTeachId === null ? [] : [form.pkTeachId]
  const alternates = form.bxTeachId ?? []
  const [current, others] = type === 2 ? [assistants, alternates] : [alternates, assistants]
  const chosen = await ask('selectTeachCommon', {
    type,
    hascheckedlist: current,
    deleteTeacherIdList: [form.mainTeachId, ...others],
    title: '选择教学老师',
    roleType: '教学老师',
  })
  if (!chosen) return
  const ids = chosen.map(({ orgTeacherId }) => orgTeacherId)
  const names = chosen.map(({ aliasname }) => aliasname)
  if (type === 2) Object.assign(form, { pkTeachId: ids[0] ?? null, pkTeachName: names[0] ?? '' })
  else Object.assign(form, { bxTeachId: ids, bxTeachName: names })
}

/** Lets the user choose the students of a new class, each with a charge for its course. */
export async function chooseStudents(form: ClassForm, courseType?: string): Promise<void> {
  const chosen = await ask('newaddStu', {
    courseId: form.courseId,
    courseType: courseType === '一对一' ? 1 : null,
    hascheckedlist: form.stuIds,
  })
  if (chosen) form.stuIds = chosen
}
