import type { StudentCharge } from '@/records/classInfo'
import { choosestu, chooseteachers } from '@/service/handOver/bags'
import { pick } from '@/service/handOver/handOver'
import { getLogin } from '@/service/remote/environment'
import { isSame } from '@/service/text/listHelpers'
import type { ClassForm } from './classForm'

type Teachers = Pick<ClassForm, 'mainTeachId' | 'pkTeachId' | 'bxTeachId'>

/** Whether the signed-in teacher is one of a class's. */
export const isTeacherOf = ({ mainTeachId, pkTeachId, bxTeachId }: Teachers) =>
  [mainTeachId, pkTeachId, ...(bxTeachId ?? [])].some((id) => isSame(id, getLogin.orgTeacherId))

/** Lets the user choose the assistant (2) or the alternates (3) of a new class; nobody teaches it twice. */
export async function chooseTeachers(form: ClassForm, type: 2 | 3): Promise<void> {
  const assistants = form.pkTeachId === null ? [] : [form.pkTeachId]
  const alternates = form.bxTeachId ?? []
  const [current, others] = type === 2 ? [assistants, alternates] : [alternates, assistants]
  const chosen = await pick('selectTeachCommon', chooseteachers, {
    type,
    hascheckedlist: [...current],
    deleteTeacherIdList: [form.mainTeachId, ...others],
    title: '选择教学老师',
    roleType: '教学老师',
    openTag: '在职老师',
  })
  if (!chosen) return
  const ids = chosen.teacherlist.map(({ orgTeacherId }) => orgTeacherId!)
  const names = chosen.teacherlist.map(({ aliasname }) => aliasname!)
  if (type === 2) Object.assign(form, { pkTeachId: ids[0] ?? null, pkTeachName: names[0] ?? '' })
  else Object.assign(form, { bxTeachId: ids, bxTeachName: names })
}

/** Lets the user choose the students of a new class, each with a charge for its course. */
export async function chooseStudents(form: ClassForm, courseType?: string): Promise<void> {
  const chosen = await pick('newaddStu', choosestu, {
    type: 4,
    url: 'addClass',
    courseId: form.courseId,
    courseType: courseType === '一对一' ? 1 : null,
    hascheckedlist: [...form.stuIds],
  })
  if (chosen) form.stuIds = chosen.hascheckedlist as StudentCharge[]
}
