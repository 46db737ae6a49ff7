/*
 * Fills the trial part of an intent form from a stored trial, a chosen class hour or a chosen
 * teacher. The first two replace the whole trial, while the teacher is changed within it.
 */
import { ask } from '@/app/history'
import type { Id } from '@/records/id'
import { req } from '@/service/remote/requests'
import type { IntentForm } from './form'

/** Fills the form with the trial of a stored intent, and resolves with who paid for it. */
export async function initClasshourInfo(form: IntentForm, enrollCourseId: Id, enrollStatus: '已预约' | '已试课') {
  const path = '/enrollaudition/getenrollauditioninfobyenrollcourseidandstatus'
  // A reply without a class hour falls back to an empty object, so the fields below become empty
  // strings.
  const { enAuClasshourInfo: info = {} } = await req(path, { enrollCourseId, enrollStatus })
  form.trial = {
    text: info.classhourInfo ?? '',
    classhourId: info.classhourId,
    teacher: info.teachingTeacherName ?? '',
    teachingTeacherId: info.teachingTeacherId ?? '',
    date: info.trailClassDatetime ?? '',
    isLocked: false,
  }
  // A booking has no payment yet, so the payment stays as it was and no payer is returned.
  if (enrollStatus === '已预约') return
  form.payment = String(info.payment ?? '')
  return info.payer
}

export async function chooseClasshour(form: IntentForm) {
  const row = await ask('TU4221SelectAudition', { id: form.course!.courseId, type: form.status === '已预约' ? 2 : 3 })
  if (!row) return
  const { className, classhourId, classhourDate: date, teacherAliasName: teacher, teacherId: teachingTeacherId } = row
  form.trial = { text: `${className} ${date}`, classhourId, teacher, teachingTeacherId, date, isLocked: true }
}

export async function chooseTeacher({ trial }: IntentForm) {
  const hascheckedlist = trial.teachingTeacherId ? [trial.teachingTeacherId] : []
  const chosen = await ask('GU18SelectRole', { type: 1, hascheckedlist })
  // An empty selection clears teacher and id; leaving the picker changes nothing.
  if (chosen) Object.assign(trial, { teacher: chosen[0]?.name ?? '', teachingTeacherId: chosen[0]?.id ?? '' })
}
