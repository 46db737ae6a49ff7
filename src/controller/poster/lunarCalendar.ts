import { dayLength, format } from '@/service/values/days'

/**
 * The lunar years from 1900 to 2049. Bits 0 to 3: the month that a leap month follows, if any. Bits 15 down to 4: which
 * of the months 1 to 12 have 30 days rather than 29. Bit 16: whether the leap month has.
 */
// biome-ignore format: a decade in each row
const years = [
  0x04bd8, 0x04ae0, 0x0a570, 0x054d5, 0x0d260, 0x0d950, 0x16554, 0x056a0, 0x09ad0, 0x055d2,
  0x04ae0, 0x0a5b6, 0x0a4d0, 0x0d250, 0x1d255, 0x0b540, 0x0d6a0, 0x0ada2, 0x095b0, 0x14977,
  0x04970, 0x0a4b0, 0x0b4b5, 0x06a50, 0x06d40, 0x1ab54, 0x02b60, 0x09570, 0x052f2, 0x04970,
  0x06566, 0x0d4a0, 0x0ea50, 0x06e95, 0x05ad0, 0x02b60, 0x186e3, 0x092e0, 0x1c8d7, 0x0c950,
  0x0d4a0, 0x1d8a6, 0x0b550, 0x056a0, 0x1a5b4, 0x025d0, 0x092d0, 0x0d2b2, 0x0a950, 0x0b557,
  0x06ca0, 0x0b550, 0x15355, 0x04da0, 0x0a5d0, 0x14573, 0x052d0, 0x0a9a8, 0x0e950, 0x06aa0,
  0x0aea6, 0x0ab50, 0x04b60, 0x0aae4, 0x0a570, 0x05260, 0x0f263, 0x0d950, 0x05b57, 0x056a0,
  0x096d0, 0x04dd5, 0x04ad0, 0x0a4d0, 0x0d4d4, 0x0d250, 0x0d558, 0x0b540, 0x0b5a0, 0x195a6,
  0x095b0, 0x049b0, 0x0a974, 0x0a4b0, 0x0b27a, 0x06a50, 0x06d40, 0x0af46, 0x0ab60, 0x09570,
  0x04af5, 0x04970, 0x064b0, 0x074a3, 0x0ea50, 0x06b58, 0x055c0, 0x0ab60, 0x096d5, 0x092e0,
  0x0c960, 0x0d954, 0x0d4a0, 0x0da50, 0x07552, 0x056a0, 0x0abb7, 0x025d0, 0x092d0, 0x0cab5,
  0x0a950, 0x0b4a0, 0x0baa4, 0x0ad50, 0x055d9, 0x04ba0, 0x0a5b0, 0x15176, 0x052b0, 0x0a930,
  0x07954, 0x06aa0, 0x0ad50, 0x05b52, 0x04b60, 0x0a6e6, 0x0a4e0, 0x0d260, 0x0ea65, 0x0d530,
  0x05aa0, 0x076a3, 0x096d0, 0x04afb, 0x04ad0, 0x0a4d0, 0x1d0b6, 0x0d250, 0x0d520, 0x0dd45,
  0x0b5a0, 0x056d0, 0x055b2, 0x049b0, 0x0a577, 0x0a4b0, 0x0aa50, 0x1b255, 0x06d20, 0x0ada0,
]
const firstYear = 1900
const firstDay = Date.UTC(firstYear, 0, 31)

function monthsOf(entry: number) {
  const lengthBy = (bit: number) => 29 + ((entry >> bit) & 1)
  const months = Array.from({ length: 12 }, (_, at) => ({ month: at + 1, isLeap: false, length: lengthBy(15 - at) }))
  const leapMonth = entry & 0xf
  if (leapMonth) months.splice(leapMonth, 0, { month: leapMonth, isLeap: true, length: lengthBy(16) })
  return months
}

/** The lunar date of a local day; nothing outside the table. */
export function Lunar(date: Date) {
  let days = (Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) - firstDay) / dayLength
  if (days < 0) return
  for (const [index, entry] of years.entries()) {
    for (const { month, isLeap, length } of monthsOf(entry)) {
      if (days < length) return { year: firstYear + index, month, day: days + 1, isLeap }
      days -= length
    }
  }
}

const numerals = '一二三四五六七八九十'

function cDay(month: number, day: number) {
  const digit = (count: number) => numerals[(count - 1) % 10]
  const tens = day === 20 ? '二' : day === 30 ? '三' : '初十廿'[Math.floor((day - 1) / 10)]
  return { lunarMonthCn: `${month > 10 ? '十' : ''}${digit(month)}月`, lunarDayCn: tens + digit(day) }
}

/** A day in both calendars. The year's name follows the Gregorian year, and a leap month bears no mark. */
export function lunarCalendar(date = new Date()) {
  const lunar = Lunar(date)
  const cycle = date.getFullYear() - firstYear + 36
  return {
    gregorianYear: date.getFullYear(),
    gregorianMonth: format(date, 'MM'),
    gregorianDay: format(date, 'dd'),
    lunarYear: lunar?.year,
    lunarMonth: lunar?.month,
    lunarDay: lunar?.day,
    lunarYearCn: '甲乙丙丁戊己庚辛壬癸'[cycle % 10] + '子丑寅卯辰巳午未申酉戌亥'[cycle % 12],
    ...(lunar ? cDay(lunar.month, lunar.day) : { lunarMonthCn: '', lunarDayCn: '' }),
  }
}
