import type { PlainChargeForm } from '#contracts/intakeFields'
import type { OlderClassForm } from '#contracts/olderClassFields'
import type { Id } from '@/records/id'
import type { ChosenCourse } from '@/screens/pickers'
import { wrongAmount } from '@/service/fees/money'

/** The statuses of a course intent in the order of their sheet, each with what is recorded when nothing is typed. */
export const sentences = {
  有意向: '意愿较强，后续紧密跟踪。',
  已预约: '意愿很强，主动预约试课。',
  已试课: '试课效果很好，家长还要最后确认一下。',
  已缴费: '家长已全额缴费。',
  交易重复: '该学员之前已经和其他老师沟通交流，并完成了缴费。',
  无意向: '经过多次沟通，该学员确定不考虑参加该课程的培训。',
}
export type Status = keyof typeof sentences
export const statuses = Object.keys(sentences) as Status[]

interface Trial {
  text: string
  classhourId?: Id
  teacher: string
  teachingTeacherId: Id
  date: string
  /** It came from a class hour, whose teacher and day can't be changed. */
  isLocked: boolean
}

export interface IntentForm {
  course?: ChosenCourse
  /** Known once the intent is stored. */
  enrollCourseId?: Id
  status?: Status
  /** What is shown: the status, or the word that the intent came with. */
  statusText: string
  trial: Trial
  payment: string
  /** One that the student has, or the form of one that is made on saving. */
  charge?: { chargeId: Id; chargeName: string } | PlainChargeForm
  classes: { classId: Id; className: string }[]
  /** In place of `classes`: one that is made on saving. */
  classData?: OlderClassForm
  text: string
  photos: string[]
}

export const noTrial = (): Trial => ({ text: '', teacher: '', teachingTeacherId: '', date: '', isLocked: false })

export const newForm = (course?: ChosenCourse, status?: Status): IntentForm => ({
  course,
  enrollCourseId: undefined,
  status,
  statusText: status ?? '',
  trial: noTrial(),
  payment: '',
  charge: undefined,
  classes: [],
  classData: undefined,
  text: '',
  photos: [],
})

/** The form of a stored intent, by the word that it has. */
export function formOfIntent({
  enrollStatus,
  enrollCourseId,
  ...course
}: ChosenCourse & { enrollStatus: string; enrollCourseId: Id }): IntentForm {
  const known: Record<string, Status> = { 交易成功: '已缴费', 未分班: '已缴费', 已试课: '已试课', 已预约: '已预约' }
  const statusText = enrollStatus === '未分班' ? '已缴费' : enrollStatus
  return { ...newForm(course, known[enrollStatus] ?? '有意向'), enrollCourseId, statusText }
}

export const isTrial = (status?: Status) => status === '已预约' || status === '已试课'

export const sentenceOf = ({ status, statusText }: IntentForm) =>
  statusText === '交易成功' ? sentences.交易重复 : status && sentences[status]

export const classNamesOf = ({ classes, classData }: IntentForm) =>
  classData?.name ?? classes.map(({ className }) => className).join(',')

export function assignClasses(form: IntentForm, classes: IntentForm['classes']) {
  Object.assign(form, { classes, classData: undefined })
}

/** The first thing that keeps a form with a course from being saved. */
export function problemOf({ status, trial, charge, payment }: IntentForm): string | undefined {
  if (!status) return '请选择招生状态'
  if (isTrial(status) && !trial.teacher) return '请选择教学老师'
  if (isTrial(status) && !trial.date) return '请选择试课日期'
  if (status === '已缴费' && !charge) return '请选择费用'
  if (status === '已试课') return wrongAmount('试课缴费', payment)
}

/** What stands in the student's history; "brp" breaks its lines. */
export function recordText(form: IntentForm, payer: string): string {
  const { status, text, trial, payment } = form
  const lines = [text, text ? '' : sentenceOf(form)]
  if (isTrial(status) && trial.text) lines.push(`试听课时：${trial.text}`)
  if (isTrial(status) && trial.teacher) {
    lines.push(`教学老师：${trial.teacher}`, `${status === '已预约' ? '试课日期' : '试听日期'}：${trial.date}`)
  }
  if (status === '已试课' && Number(payment)) lines.push(`试听缴费：${payment}元`, `缴费人：${payer}`)
  if (status === '已缴费' && classNamesOf(form)) lines.push(`分配班级：${classNamesOf(form)}`)
  return lines.join('brp')
}
