import { ask } from '@/app/history'
import { useReload } from '@/component/loading/useReload'
import { loadStudents } from '@/component/wizard/useStudentStep'
import { apportionedTypes, type Direction } from '@/records/cashFlow'
import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'
import { checkMoney } from '@/service/fees/money'
import { isSame } from '@/service/text/listHelpers'

/** An entry of the cash flow as it is typed. */
export interface EntryForm {
  inOut: Direction
  type: string
  num: string
  /** yyyy/MM/dd */
  date: string
  handman: string
  handmanId: Id
  payType: string
  remarks: string
  fenTanVal: string
  medias: MediaItem[]
  enrollId: Id
}

export const directionTexts = { 流入: '收入', 流出: '支出' }
export const handlerLabels = { 流入: '销售人', 流出: '经手人' }

/** Each form knows the fixed assets under its own name. */
export const isApportioned = (type: string, offered: readonly string[]) =>
  apportionedTypes.includes(type) && offered.includes(type)

/** Cuts the amount to two decimals, and tells what is wrong with it. */
export function checkAmount(form: EntryForm, allowed: '正数' | '正数或零'): string | undefined {
  if (checkMoney(form, { num: '流水金额' })) return `请填写正确的流水金额\n(${allowed}，最多保留两位小数)`
  if (form.num === '' || (form.inOut === '流出' && Number(form.num) === 0)) return '请填写流水金额！'
}

export async function chooseHandman(form: EntryForm) {
  const title = `选择${handlerLabels[form.inOut]}`
  const hascheckedlist = form.handmanId ? [form.handmanId] : []
  const [teacher] = (await ask('selectTeachCommon', { title, roleType: '招生老师', hascheckedlist })) ?? []
  if (teacher) Object.assign(form, { handmanId: teacher.orgTeacherId, handman: teacher.aliasname })
}

export const pickPayer = async ({ enrollId }: EntryForm) =>
  (await ask('selectStuFm', { enrollId, isHideAddStuBtn: true }))?.[0]

/** The chosen payer may be gone after a refusal, as when two students were merged; the form then has none. */
export function useStandingPayer(chosen: () => Id | undefined, clear: () => unknown) {
  useReload(async () => {
    const payerId = chosen()
    if (payerId && !(await loadStudents()).some(({ enrollId }) => isSame(enrollId, payerId))) clear()
  })
}
