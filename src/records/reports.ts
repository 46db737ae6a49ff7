import type { Count } from './count'
import type { Id } from './id'

/** The rows of one month on a page of a list. Its sums are those of the whole month. */
export interface MonthGroup<Row> {
  month: string
  listData: Row[]
}

/** A bar of a chart; `month` is such as "3月". */
export interface MonthSum {
  month: string
  num: Count
}

export type DaySummary = Record<
  'chuQin' | 'qingJia' | 'kuangKe' | 'weiChuLi' | 'chuQinlv' | 'shiKe' | 'baoMing' | 'xuFei' | 'buJiao' | 'tuiFei',
  number | string
>

/** What the students of a lesson used up of their charges. */
export interface ChanZhiRow {
  type?: string
  name: string
  personTimes: Count
  time: string
  num: number | string
}

/** Lessons and their students, as main teacher and as assistant: each what was done, and what was due. */
export const classhourCounts = [
  ['mainClsh', 'shouldMainClsh'],
  ['mainClshStu', 'shouldMainClshStu'],
  ['subClsh', 'shouldSubClsh'],
  ['subClshStu', 'shouldSubClshStu'],
] as const
export type ClasshourCount = (typeof classhourCounts)[number][number]

export interface ClassCounts extends Record<`${ClasshourCount}Num`, Count> {
  className: string
}

export interface TeacherCounts extends Record<`${ClasshourCount}Sum`, Count> {
  orgTeacherId: Id
  teacherAlisaName: string
  classNameAndCountList: ClassCounts[]
}
