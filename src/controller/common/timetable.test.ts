/*
 * Runs the timetable screen as a user would: every test opens it over a blank screen with some
 * slots, taps through it, and then checks the text, the name of the screen on top or the answer
 * that the caller gets. A refused save has to leave the timetable open with its fault shown, while
 * an accepted one returns to the blank screen with the edited slots. The slots are built from
 * short strings, so that each table row can be read as days, start and end.
 */
import { expect, test } from 'vitest'
import type { ClassTimeSlot } from '@/records/classTimeSlot'
import { editSlots } from '@/service/classes/classTimeSlots'
import { openApp } from '../../../test/app/openApp'

/**
 * The week is spread into single characters: '一三' becomes ['一', '三'], and '' becomes a slot
 * without days.
 */
const slot = (week: string, startTime: string, endTime: string): ClassTimeSlot => ({
  week: [...week],
  startTime,
  endTime,
})

/** Opens the timetable of a class over another screen. */
async function openTimetable(...slots: ClassTimeSlot[]) {
  const app = await openApp('blank', { as: 'headmaster' })
  // Not awaited, since the answer comes only after the taps of the test. It is returned inside an
  // object because an async function would otherwise wait for it.
  const edited = editSlots(slots)
  await app.settle()
  return { ...app, edited }
}

// One incomplete slot spoils the whole list. '一三' 18:00–20:00 and '三' 19:00–21:00 collide on 三
// from 19:00 to 20:00. An end equal to its start is refused too.
test.each<[string, ClassTimeSlot[]]>([
  ['请时间表填写完整', [slot('一', '18:00', '')]],
  ['请时间表填写完整', [slot('', '18:00', '20:00')]],
  ['请时间表填写完整', [slot('一', '18:00', '20:00'), slot('二', '', '')]],
  ['重复有时间段', [slot('一三', '18:00', '20:00'), slot('三', '19:00', '21:00')]],
  ['重复有时间段', [slot('一二三四五六日', '18:00', '20:00'), slot('日', '18:00', '20:00')]],
  ['结束时间不得早于开始时间', [slot('一', '20:00', '18:00')]],
  ['结束时间不得早于开始时间', [slot('一', '18:00', '18:00')]],
])('"%s" refuses %o', async (fault, slots) => {
  const app = await openTimetable(...slots)
  await app.tap('保存')
  expect(app.text()).toContain(fault)
  expect(app.screen()).toBe('timetable')
})

// Slots may touch: 18:00–19:00 and 19:00–20:00 share only the moment 19:00, which is no overlap.
test.each([
  { why: 'one ends when the other begins', slots: [slot('一', '18:00', '19:00'), slot('一', '19:00', '20:00')] },
  { why: 'they lie on different days', slots: [slot('一', '18:00', '19:00'), slot('二', '18:00', '19:00')] },
  { why: 'each day has its hour', slots: [slot('一二三四五六日', '08:00', '09:00')] },
])('slots are kept where $why', async ({ slots }) => {
  const app = await openTimetable(...slots)
  await app.tap('保存')
  expect(await app.edited).toEqual(slots)
  expect(app.screen()).toBe('blank')
})

test('a new class gets a slot on the chosen days, with times in steps of five minutes', async () => {
  const app = await openTimetable()
  await app.tap('星 期')
  // 周日 is tapped twice and so drops out again. The other two are shown in the order of the week,
  // not of the taps.
  for (const day of ['周三', '周日', '周一', '周日']) await app.tap(day)
  await app.tap('确定')
  expect(app.text()).toContain('周一周三')

  await app.tap('开始时间')
  // Only the minutes are turned. The hour 18 and the end 20:00 in the expected slot are what the
  // pickers propose by themselves.
  await app.turn('分钟', '35')
  await app.tap('确认')
  await app.tap('结束时间')
  await app.tap('确认')
  await app.tap('保存')
  expect(await app.edited).toEqual([slot('一三', '18:35', '20:00')])
})

test('"每天" chooses all days, and none once all are chosen; slots come and go, but for the last', async () => {
  const app = await openTimetable(slot('六', '09:00', '10:00'))
  await app.tap('添加上课时间')
  await app.tap('删除上课时间')
  // With a single slot left there is no button to delete it, and find throws for what isn't there.
  expect(() => app.find('删除上课时间')).toThrow()

  const isChosen = (day: string) => app.find(day).getAttribute('aria-pressed')
  await app.tap('周六')
  await app.tap('每天')
  expect([isChosen('每天'), isChosen('周二')]).toEqual(['true', 'true'])
  await app.tap('周二')
  expect(isChosen('每天')).toBe('false')
  // 周二 was taken off, so the first tap completes the week again and the second empties it. A slot
  // without days can't be saved.
  await app.tap('每天')
  await app.tap('每天')
  await app.tap('确定')
  await app.tap('保存')
  expect(app.text()).toContain('请时间表填写完整')
})

test('what is not saved is gone', async () => {
  const slots = [slot('六', '09:00', '10:00'), slot('日', '09:00', '10:00')]
  const app = await openTimetable(...slots)
  await app.tap('周六')
  await app.tap('周二')
  // Going back without 确定 drops the choice of 周二.
  await app.back()
  await app.tap('删除上课时间')
  await app.tap('取消')
  expect(await app.edited).toBeUndefined()
  // The caller's own array must be untouched, even though a slot was deleted on the screen.
  expect(slots).toEqual([slot('六', '09:00', '10:00'), slot('日', '09:00', '10:00')])
})

test('where a slot stands for one day, another day takes its place', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const chosen = await app.ask('timetable', { classTimeList: [slot('一', '18:00', '19:00')] })
  await app.tap('周一')
  // No 确定 follows here: 周三 replaces 周一 at once.
  await app.tap('周三')
  await app.tap('保存')
  expect(chosen.answer).toEqual([slot('三', '18:00', '19:00')])
})
