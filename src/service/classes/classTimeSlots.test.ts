/*
 * Checks that a weekly slot survives the change into its summary and back, and that its text and
 * its single days agree with it. Seven days become 每天, which has to be spread into seven names
 * again on the way back.
 */
import { expect, test } from 'vitest'
import { onDaysOf, slotText, toClassSlot, toSlotDays, toSlotSummary } from './classTimeSlots'

const times = { startTime: '18:00', endTime: '19:30' }

test.each([
  { week: ['六'], weeks: '周六', text: '周六 18:00-19:30', days: ['周六'] },
  { week: ['一', '三'], weeks: '周一周三', text: '周一、三 18:00-19:30', days: ['周一', '周三'] },
  {
    week: [...'一二三四五六日'],
    weeks: '每天',
    text: '每天 18:00-19:30',
    days: ['周一', '周二', '周三', '周四', '周五', '周六', '周日'],
  },
])('a slot on $weeks keeps its days and times in every form', ({ week, weeks, text, days }) => {
  const slot = { week, ...times }
  const summary = toSlotSummary(slot)
  expect(summary).toEqual({ weeks, beginTime: '18:00', endTime: '19:30' })
  expect(toClassSlot(summary)).toEqual(slot)
  expect(slotText(slot)).toBe(text)
  expect(toSlotDays(slot)).toEqual(days.map((weekday) => ({ weekday, beginTime: '18:00', endTime: '19:30' })))
})

test('a class starts and ends on the days of its slots, on any day while it has none', () => {
  // Slots are combined: a day passes if one of them holds it. Only the weekday argument decides,
  // so the same date can serve for all seven.
  const allowed = onDaysOf([
    { week: ['一', '三'], ...times },
    { week: ['六'], ...times },
  ])
  expect([...'一二三四五六日'].filter((day) => allowed('2025/03/26', day))).toEqual(['一', '三', '六'])
  expect(onDaysOf([])('2025/03/26', '二')).toBe(true)
})
