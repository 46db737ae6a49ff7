/*
 * Checks how one end of a period follows when the other is chosen.
 */
import { expect, test } from 'vitest'
import { dayLength as day } from '@/service/values/days'
import { endAt, startAt } from './dateRange'

// Each row gives start, end and limit. A month counts from its first day: 337 days before 2026/03
// falls on 2025/03/29, but all of March would be too long, so the period starts in 2025/04.
test.each([
  ['an end too far away follows the start', startAt, '2026/03/11', '2026/03/31', 6 * day, ['2026/03/11', '2026/03/17']],
  ['a start too far away follows the end', endAt, '2026/02/20', '2026/03/05', 6 * day, ['2026/02/27', '2026/03/05']],
  ['the longest period stays', startAt, '2026/03/01', '2026/03/07', 6 * day, ['2026/03/01', '2026/03/07']],
  ['a period never runs backwards', startAt, '2026/04/02', '2026/03/31', 6 * day, ['2026/04/02', '2026/04/02']],
  ['nor when its end is chosen', endAt, '2026/03/20', '2026/03/02', undefined, ['2026/03/02', '2026/03/02']],
  ['without a limit any period stays', endAt, '2020/01/01', '2026/03/02', undefined, ['2020/01/01', '2026/03/02']],
  ['months are corrected alike', startAt, '2024/05', '2026/03', 337 * day, ['2024/05', '2025/04']],
  ['and back', endAt, '2024/05', '2026/03', 337 * day, ['2025/04', '2026/03']],
] as const)('%s', (_, choose, start, end, rangeDate, period) => {
  expect(choose(start, end, rangeDate)).toEqual(period)
})
