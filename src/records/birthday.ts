import type { Id } from './id'

export interface ComingBirthday {
  stuId: Id
  stuName: string
  birthday: string
  headImg: string
  /** A card was sent already. */
  hasSend: boolean
}

export const birthdayOrders = ['日期升序', '日期降序', '年龄升序', '年龄降序'] as const
export type BirthdayOrder = (typeof birthdayOrders)[number]

export interface BirthdayRecord {
  portrait: string
  stuName: string
  aliasName: string
  sex: '男' | '女'
  age: number
  birthDay: string
  /** Such as "已赠送". */
  status: string
  /** "已查收" once the card is opened. */
  receive?: string
}

export interface BirthdayGroup {
  daySummary: string
  age: number
  personalWorkRecords: BirthdayRecord[]
}
