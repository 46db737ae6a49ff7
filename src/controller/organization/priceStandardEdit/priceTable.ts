/*
 * Converts price tables between the stored form and the typed one, and checks and describes the
 * typed one. The stored `time` joins a number and a unit in one text, which is split for typing
 * and joined again for sending.
 */
import { countOrEmpty } from '@/app/values'
import type { PriceTable } from '@/records/classPriceStand'
import type { Id } from '@/records/id'
import { wrongAmount } from '@/service/fees/money'

export const units = ['日', '月', '年'] as const
const dateTypes = { 日: 1, 月: 2, 年: 3 } as const

/** A price table as it is typed; a count of 0 is empty. */
export interface TableForm {
  id?: Id
  name: string
  classHour: string
  dateNum: string
  unit: (typeof units)[number]
  price: string
  isInclude: boolean
}

export const newTable = (): TableForm => ({
  name: '',
  classHour: '',
  dateNum: '',
  unit: '月',
  price: '',
  isInclude: true,
})

/**
 * '12月' becomes '12' and 月. '0月' gives an empty count, as 0 class hours do, and an unknown unit
 * falls back to 月.
 */
export const tableForm = ({ id, name, classHour, time, price, isInclude }: PriceTable): TableForm => ({
  ...{ id, name, isInclude },
  classHour: String(Number(classHour) || ''),
  dateNum: String(Number(time.slice(0, -1)) || ''),
  unit: units.find((unit) => time.endsWith(unit)) ?? '月',
  price: String(price),
})

/**
 * '2' with 年 is sent as '2年' and `dateType` 3; an empty count is sent as '0月' whatever the unit.
 */
export const sentTable = ({ classHour, dateNum, unit, ...table }: TableForm, index: number) => ({
  ...table,
  index,
  classHour: Number(classHour),
  dateNum: countOrEmpty(dateNum),
  dateType: dateTypes[unit],
  time: dateNum ? dateNum + unit : '0月',
})

/**
 * Gives the first problem found, or undefined; a table may have class hours, a validity or both.
 */
export function findTableProblem({ name, classHour, dateNum, price }: TableForm): string | undefined {
  if (!name.trim()) return '请填写名称'
  if (!classHour && !dateNum) return '课时数量或有效时长必填其一'
  return price ? wrongAmount('价格', price) : '请填写价格'
}

/**
 * Months need a measure word: '3' with 月 reads 3个月, while '2' with 年 stays 2年.
 */
export const validityOf = ({ dateNum, unit }: TableForm) => (dateNum ? dateNum + unit.replace('月', '个月') : '无期限')
