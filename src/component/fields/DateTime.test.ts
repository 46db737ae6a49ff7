/*
 * Opens screens that show a period and moves the clock on, to check that a period follows the
 * calendar unless its end was chosen earlier. Each screen is entered from a blank one, and the
 * period is read from the page's text.
 */
import { expect, test, vi } from 'vitest'
import type { PlainState } from '@/app/screens'
import { openApp } from '../../../test/app/openApp'

async function open(state: PlainState) {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go(state)
  // The last day is optional, so one pattern reads periods of days and of months.
  const periodShown = () => /[\d年月日]+ — \d+年\d+月(\d+日)?/.exec(app.text())?.[0]
  return { ...app, periodShown }
}

test.each<[PlainState, shown: string]>([
  ['payCodeRecord', '2026年12月01日 — 2026年12月17日'],
  ['ZophSQ', '2026年09月16日 — 2026年12月17日'],
  ['liuShui', '2026年12月01日 — 2026年12月17日'],
  ['newStuStatistics', '2026年01月01日 — 2026年12月17日'],
  ['runOffStuList', '2026年10月01日 — 2026年12月17日'],
  ['enrollStatistics', '2026年12月11日 — 2026年12月17日'],
  ['teacherClasshourCount', '2026年12月01日 — 2026年12月17日'],
  ['classAttendace', '2026年11月01日 — 2026年12月17日'],
  ['my.jiaowuMain', '2026年12月11日 — 2026年12月17日'],
])('%s, left open overnight, goes on to the new day', async (state, shown) => {
  const app = await open(state)
  await app.sleepUntil('2026/12/17 08:00')
  expect(app.periodShown()).toBe(shown)
})

test('months go on to the new one', async () => {
  const app = await open('StuAttendanceCount')
  await app.sleepUntil('2027/01/04 08:00')
  expect(app.periodShown()).toBe('2026年07月 — 2027年01月')
  // The service gets a month as its first day; only the latest request counts.
  expect(app.sent('/classhour/xiaoKeCount').at(-1)).toMatchObject({ endDate: '2027-01-01' })
})

test('a period that ended before stays, and one that was hidden or covered meanwhile goes on', async () => {
  const app = await open('runOffStuList')
  await app.type('搜索学员', '早走')
  await app.go('blank')
  // This moves the clock without firing timers, so the hidden screen has to catch up when it is
  // shown again.
  vi.setSystemTime(new Date('2026/12/17 08:00'))
  await app.back()
  await app.type('搜索学员', '')
  expect(app.periodShown()).toBe('2026年10月01日 — 2026年12月17日')

  for (const step of ['结束日期', '15日', '确认']) await app.tap(step)
  await app.sleepUntil('2026/12/18 08:00')
  expect(app.periodShown()).toBe('2026年10月01日 — 2026年12月15日')
})
