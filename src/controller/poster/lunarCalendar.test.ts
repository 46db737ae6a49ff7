/*
 * Compares lunar dates and their Chinese names with known days: new years, leap months and both
 * ends of the table.
 */
import { expect, test } from 'vitest'
import { Lunar, lunarCalendar } from './lunarCalendar'

// 2020/01/24 still lies in lunar 2019 but already bears the name of 2020. The last two rows fall
// one day outside the table, so only the year's name remains.
test.each([
  ['1900/01/31', 1900, false, '庚子 一月初一'],
  ['2020/01/24', 2019, false, '庚子 十二月三十'],
  ['2020/01/25 23:59', 2020, false, '庚子 一月初一'],
  ['2020/02/03', 2020, false, '庚子 一月初十'],
  ['2020/02/04', 2020, false, '庚子 一月十一'],
  ['2020/02/13', 2020, false, '庚子 一月二十'],
  ['2020/05/23', 2020, true, '庚子 四月初一'],
  ['2020/06/21', 2020, false, '庚子 五月初一'],
  ['2023/03/22', 2023, true, '癸卯 二月初一'],
  ['2033/08/25', 2033, false, '癸丑 八月初一'],
  ['2033/12/22', 2033, true, '癸丑 十一月初一'],
  ['2050/01/22', 2049, false, '庚午 十二月廿九'],
  ['2050/01/23', undefined, undefined, '庚午 '],
  ['1900/01/30', undefined, undefined, '庚子 '],
])('%s lies in the lunar year %s (leap month: %s) and is named %s', (day, year, isLeap, name) => {
  const { lunarYear, lunarYearCn, lunarMonthCn, lunarDayCn } = lunarCalendar(new Date(day))
  expect([lunarYear, Lunar(new Date(day))?.isLeap]).toEqual([year, isLeap])
  expect(`${lunarYearCn} ${lunarMonthCn}${lunarDayCn}`).toBe(name)
})
