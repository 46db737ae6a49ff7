/*
 * Checks how dates are written, read and counted, all in local time. Expected dates are built from
 * their parts, where month 2 is March, so the results don't hang on the time zone of the machine.
 * Two tests replace the clock or the `Date` class itself, and the step after each test puts the
 * real ones back.
 */
import { afterEach, expect, test, vi } from 'vitest'
import {
  addDay,
  addDays,
  addMonths,
  dateToStr,
  format,
  getlastday,
  getMyDay,
  mondayOf,
  parseDate,
  readMoment,
  weekdayNumber,
} from './days'

// Without this, the fixed clock or the replaced `Date` would leak into the tests that follow.
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

// Only the first run of a letter is filled in, so the second "dd" stays; digits in a pattern, such
// as the 01, are kept.
test.each([
  ['yyyy/MM/dd', '2025/03/26'],
  ['yyyy年MM月dd日', '2025年03月26日'],
  ['yyyy.MM.dd hh:mm', '2025.03.26 15:08'],
  ['yyyy-MM-01', '2025-03-01'],
  ['M/d h:m:s.S', '3/26 15:8:1.7'],
  ['yy qq', '25 01'],
  ['dd dd', '26 dd'],
])('a date by the pattern %s is %s', (pattern, text) => {
  expect(format(new Date(2025, 2, 26, 15, 8, 1, 7), pattern)).toBe(text)
})

// 30 February would roll over into March, and the changed month gives it away. Fractions are cut
// to three digits: .0456789 is 45 milliseconds.
test.each([
  [' 2025-3-6 ', new Date(2025, 2, 6)],
  ['2025-03-26 9:38:01', new Date(2025, 2, 26, 9, 38, 1)],
  ['2025-03-26 9:38:01.5', new Date(2025, 2, 26, 9, 38, 1, 500)],
  ['2025-03-26 9:38:01.0456789', new Date(2025, 2, 26, 9, 38, 1, 45)],
  ['2025/03/26', null],
  ['2025-02-30', null],
  ['2025-13-01', null],
  [20250326, null],
])('%s is read as %s', (text, date) => {
  expect(parseDate(text)).toEqual(date)
})

test.each([
  ['2025-03-26', new Date(2025, 2, 26)],
  ['2025-03-26 09:38', new Date(2025, 2, 26, 9, 38)],
  ['2025-03-26 09:38:01.0', new Date(2025, 2, 26, 9, 38, 1)],
  ['2025/03/26 09:38', new Date(2025, 2, 26, 9, 38)],
  [new Date(2025, 2, 26).getTime(), new Date(2025, 2, 26)],
])('an older iPhone reads the moment %s too', (given, date) => {
  const RealDate = Date
  // Gives an invalid date for a text with dashes followed by a space, so `readMoment` passes only
  // if `parseDate` takes such texts apart first. Separate number parts go through untouched.
  class OlderDate extends RealDate {
    constructor(...parts: [number]) {
      super(...(/^\d+-\d+-\d+ /.test(String(parts[0])) ? ([Number.NaN] as const) : parts))
    }
  }
  vi.stubGlobal('Date', OlderDate)
  // Compared in milliseconds, because the result may be of either class.
  expect(readMoment(given).getTime()).toBe(date.getTime())
})

test('adding days leaves the given date alone', () => {
  const date = new Date(2025, 2, 1)
  expect(addDay(date, -1)).toEqual(new Date(2025, 1, 28))
  expect(date).toEqual(new Date(2025, 2, 1))
})

// March 2025 isn't over on the 5th, so it ends on today's day unless the true end is asked for.
// Past months, such as the February of a leap year, give their real last day.
test.each([
  [2024, 2, false, '29'],
  ['2023', '02', false, '28'],
  [2024, 12, false, '31'],
  [2025, 3, false, '05'],
  [2025, 3, true, '31'],
])('on 5 March 2025 the range of %s/%s (true end: %s) ends on day %s', (year, month, isLimitNow, day) => {
  vi.setSystemTime(new Date(2025, 2, 5, 10))
  expect(getlastday(year, month, isLimitNow)).toBe(day)
})

test('dates become texts, texts stay', () => {
  expect(dateToStr(new Date(2016, 4, 8))).toBe('2016/05/08')
  expect(dateToStr('2016/5/8')).toBe('2016/5/8')
})

// 60 days from 31 December are 31 in January, 28 in February and one more. Five months before
// March is month index -3, which `Date` turns into October of the year before.
test('days and months are counted across the end of a year', () => {
  expect(addDays('2024/12/31', 60)).toBe('2025/03/01')
  expect(addDays(new Date(2025, 0, 1, 9, 30), -1)).toEqual(new Date(2024, 11, 31, 9, 30))
  expect(addMonths('2025/03', -5)).toBe('2024/10')
})

// Sunday is 0 to `getDay` but 7 here, so 6 April goes back six days to 31 March rather than on to
// the next Monday.
test.each([
  ['2025/03/31', 1, '周一'],
  ['2025/04/02 07:00', 3, '周三'],
  ['2025/04/06 23:59', 7, '周日'],
])('%s is day %i, %s, of the week that begins on 31 March', (moment, number, name) => {
  expect([weekdayNumber(moment), getMyDay(moment), mondayOf(moment)]).toEqual([number, name, new Date(2025, 2, 31)])
})
