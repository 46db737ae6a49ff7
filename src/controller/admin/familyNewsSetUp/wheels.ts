/*
 * Builds the options and columns for the wheels of the family news settings. Hours before a lesson
 * are kept as text, with '' for switched off, and hoursBefore gives their wording both to the
 * options and to other callers.
 */
import type { WheelColumn, WheelOption } from '@/component/sheets/wheels'
import { twoDigits } from '@/service/values/days'

/**
 * Both ends are included: numbers(16, 23) has eight entries.
 */
const numbers = (first: number, last: number) => Array.from({ length: last - first + 1 }, (_, index) => first + index)
const hours = (first: number, last: number): WheelColumn => ({
  label: '小时',
  circular: true,
  options: numbers(first, last).map(twoDigits),
})

export const off = '关闭'

/** A number of hours before a lesson, as it is shown. */
export function hoursBefore(stored: string): string {
  // Numbers and missing values are accepted as well, so 2 reads like '2' and a missing one like
  // off.
  const count = String(stored ?? '')
  if (count === '') return off
  return count === '0' ? '上课开始前' : `上课前${count}小时`
}
const hourOptions = (stored: (number | '')[]): WheelOption[] =>
  stored.map(String).map((value) => ({ value, text: hoursBefore(value) }))

export const thresholds = numbers(1, 30)
export const reminderHours = hourOptions([1, 2, 3, ''])
export const deadlineHours = hourOptions(numbers(0, 6))

export const reminderTime: WheelColumn[] = [
  hours(16, 23),
  {
    label: '分钟',
    // The half hour is barred from 19 to 21 o'clock, leaving only the full hour there.
    options: (hour: string) => ['00', { text: '30', value: '30', disabled: ['19', '20', '21'].includes(hour) }],
  },
]
/**
 * The hours run from 1 to 24, so the end of the day is 24:00 and there is no 00:00.
 */
export const deadlineTime: WheelColumn[] = [hours(1, 24), { label: '分钟', options: ['00'] }]
