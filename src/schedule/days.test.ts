/*
 * Checks how class hours are laid over the hour rows of a day, and how a week is bounded and
 * captioned. The helpers build class hours on one Monday, 2019/03/04, and lay out that day alone.
 * Expected tops and heights are counted in rows.
 */
import { expect, test } from 'vitest'
import type { ScheduledClasshour } from '@/records/classhour'
import { mondayOf } from '@/service/values/days'
import { layOutDays } from './days'
import { weekCaption } from './weeks'

const at = (time: string) => new Date(`2019/03/${time}`).getTime()
const classhour = (from: string, to: string, roomId = 1) =>
  ({ classhourId: `${from}-${to}`, startTime: at(`04 ${from}`), endTime: at(`04 ${to}`), roomId }) as ScheduledClasshour
const monday = (...events: ScheduledClasshour[]) => layOutDays({ startTime: at('04'), endTime: at('04') }, events)[0]

// The hour of the end gets a row too, so 10:00 to 11:00 gives 10 and 11.
test.each([
  ['nothing', [], [10, 11]],
  ['part of an hour', [['10:15', '10:45']], [10, 11]],
  ['a whole hour', [['10:00', '11:00']], [10, 11]],
  ['an hour and a half', [['10:30', '12:00']], [10, 11, 12]],
  ['two apart', [['14:00', '15:00'], ['09:00', '10:00']], [9, 10, 14, 15]], // biome-ignore format: a case a line
] as [string, [string, string][], number[]][])('a day with %s has its rows', (_, times, rows) => {
  expect(monday(...times.map(([from, to]) => classhour(from, to))).hours).toEqual(rows)
})

test('boxes lie at their time in their room, the longer over the shorter', () => {
  const { boxes } = monday(
    classhour('10:00', '12:00'),
    classhour('10:30', '11:30'),
    classhour('14:15', '14:45'),
    classhour('08:00', '09:00', 2),
  )
  const places = (room: string) => boxes.get(room)!.map(({ top, height }) => [top, height])
  // Both rooms share the rows 8 to 12 and 14, so 14:15 lies at 5 + 0.25; heights rise along the
  // list.
  expect(places('1')).toEqual([
    [5.25, 0.5],
    [2.5, 1],
    [2, 2],
  ])
  expect(places('2')).toEqual([[0, 1]])
})

test('a period has all its days, one that is missing none', () => {
  // The start is cut to midnight and the end counts, so the 10th is included; each empty day takes
  // two rows.
  const week = layOutDays({ startTime: at('04 09:00'), endTime: at('10 00:00') }, [])
  expect(week.map(({ date, top }) => [date.getDate(), top])).toEqual([
    [4, 0],
    [5, 2],
    [6, 4],
    [7, 6],
    [8, 8],
    [9, 10],
    [10, 12],
  ])
  // No comparison with NaN holds, so the loop never starts.
  expect(layOutDays({ startTime: Number.NaN, endTime: Number.NaN }, [])).toEqual([])
})

test('a week goes from Monday to Sunday', () => {
  expect(mondayOf(at('10 23:59')).getTime()).toBe(at('04'))
  expect(weekCaption(at('04'))).toBe('2019/03/04——2019/03/10')
  expect(weekCaption(Date.now())).toBe('本周')
})
