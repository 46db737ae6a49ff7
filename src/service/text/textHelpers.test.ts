import { afterEach, expect, test, vi } from 'vitest'
import { changeLabel, dateToStr, getlastday, isMail, isURL, isWebAddress, limitInput } from './textHelpers'

afterEach(() => vi.useRealTimers())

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

test.each([
  ['-1', '不限次数'],
  ['0', '不可请假'],
  ['5', '5'],
  [-1, -1],
])('the leave limit %j shows as %j', (code, label) => expect(changeLabel(code)).toBe(label))

test.each([
  ['li.na@school.edu.cn', true],
  ['li_na-1@qq.com', true],
  ['li@qq', false],
  ['li@qqcom', false],
  ['li@.com', false],
  ['li@qq.com; rm', false],
  ['请发给 li@qq.com', false],
])('"%s" is a mail address: %s', (text, expected) => expect(isMail(text)).toBe(expected))

test.each([
  ['https://www.school.cn/a?b=1', true, true],
  ['看看 http://school.cn 的作品', true, false],
  ['http://school', false, true],
  ['javascript:alert("http://school.cn")', true, false],
  ['school.cn', false, false],
])('"%s" holds a link: %s, can be opened: %s', (text, holdsLink, canOpen) => {
  expect(isURL(text)).toBe(holdsLink)
  expect(isWebAddress(text)).toBe(canOpen)
})

test('only digits and a leading minus stay', () => {
  const record = { amount: '-1a2.5-' }
  limitInput(record, 'amount')
  expect(record.amount).toBe('-125')
})
