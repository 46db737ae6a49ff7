/*
 * Checks the small helpers that turn stored values into labels, recognise links and mail
 * addresses, and tidy a number field.
 */
import { expect, test } from 'vitest'
import { bothNames, changeLabel, isMail, isURL, isWebAddress, limitInput } from './textHelpers'

// Only the texts are codes: the number -1 comes back unchanged.
test.each([
  ['-1', '不限次数'],
  ['0', '不可请假'],
  ['5', '5'],
  [-1, -1],
])('the leave limit %j shows as %j', (code, label) => expect(changeLabel(code)).toBe(label))

test.each([
  ['林小满', '满满', '林小满 | 满满'],
  ['林小满', '林小满', '林小满'],
  ['林小满', '', '林小满'],
  ['', '满满', '满满'],
])('the name "%s" and the nickname "%s" show as "%s"', (name, alias, shown) =>
  expect(bothNames([name, alias])).toBe(shown),
)

// The whole text must be an address, with a dot and something after it behind the @, so an address
// inside a sentence fails.
test.each([
  ['li.na@school.edu.cn', true],
  ['li_na-1@qq.com', true],
  ['li@qq', false],
  ['li@qqcom', false],
  ['li@.com', false],
  ['li@qq.com; rm', false],
  ['请发给 li@qq.com', false],
])('"%s" is a mail address: %s', (text, expected) => expect(isMail(text)).toBe(expected))

// The two answers are independent: `isURL` looks anywhere but wants a dot in the host, while
// `isWebAddress` looks only at how the text begins.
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

// The minus counts only as the first character; the one at the end goes with the letter and the
// point.
test('only digits and a leading minus stay', () => {
  const record = { amount: '-1a2.5-' }
  limitInput(record, 'amount')
  expect(record.amount).toBe('-125')
})
