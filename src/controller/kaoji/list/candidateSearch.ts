import { levelNumber } from '@/service/exams/levels'

export const anyValue = '不限'

export const filterLabels = {
  chargeStatus: '缴费状态',
  ziLiao: '资料是否齐全',
  buildState: '准考证',
  kaoJiResult: '考级结果',
  specialty: '报考专业',
  level: '报考级别',
}

export type FilterName = keyof typeof filterLabels

/** The text and the filters of a list of candidates, as they are shown. */
export type CandidateSearch = Record<FilterName | 'searchText', string>

export const openSearch = (searchText = ''): CandidateSearch => ({
  searchText,
  chargeStatus: anyValue,
  ziLiao: anyValue,
  buildState: anyValue,
  kaoJiResult: anyValue,
  specialty: anyValue,
  level: anyValue,
})

/** A filter as the lists are asked with it. */
export const sentFilter = (value: string) => (value === anyValue ? '' : value)

export const sentLevel = (level: string): number | '' | undefined => (level === anyValue ? '' : levelNumber(level))
