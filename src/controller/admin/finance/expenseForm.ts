/*
 * Describes an expense while it is typed, fills in its type and handler through choosers, checks
 * it and turns it into what is sent. A form must pass findProblem before expenseOf, which relies
 * on the type being set.
 */
import { ask } from '@/app/history'
import { chooseOption } from '@/component/sheets/chooseOption'
import { type ZhiChuType, zhiChuTypes } from '@/records/cashFlow'
import type { Id } from '@/records/id'
import { wrongAmount } from '@/service/fees/money'
import { getLogin } from '@/service/remote/environment'

/** An expense of the first ledger as it is typed. */
export interface ExpenseForm {
  num: string
  type?: ZhiChuType
  /** yyyy/MM/dd */
  date: string
  handMan: string
  handManId: Id
  remarks: string
}

export async function chooseExpenseType(form: ExpenseForm) {
  form.type = (await chooseOption('支出类型', zhiChuTypes)) ?? form.type
}

export async function chooseHandMan(form: ExpenseForm) {
  const asked = { type: 1, title: '选择经手人', teachType: '所有老师', ismaintea: true } as const
  const [teacher] = (await ask('GU18SelectRole', { ...asked, hascheckedlist: [form.handManId] })) ?? []
  // Without an answer the handler stays; otherwise id and name change together.
  if (teacher) Object.assign(form, { handManId: teacher.id, handMan: teacher.name })
}

export function findProblem({ num, type, handManId }: ExpenseForm): string | undefined {
  // Empty text, zero and anything that is no number fail the first test. The minus is removed for
  // the second, so -12.5 is checked as 12.5 and a negative amount can pass.
  if (!Number(num) || wrongAmount('支出金额', num.replace('-', ''))) return '请填写正确的支出金额！'
  if (!type) return '请选择支出类型！'
  if (!handManId) return '请选择经手人！'
}

/** What is sent of a form without a problem. */
export const expenseOf = (form: ExpenseForm) => ({
  ...form,
  type: form.type!,
  date: new Date(form.date),
  orgId: getLogin.orgId,
})
