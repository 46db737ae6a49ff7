/*
 * Checks which value a wheel gives back when it opens on a value or is turned to another. Both
 * tests go through `answer`: `wheelOf` builds the columns, `turnWheel` settles where each one
 * stands, and `write` joins what they show.
 */
import { expect, test } from 'vitest'
import { turnWheel, type WheelSettings, wheelOf } from './wheels'

/** What "确认" answers when the wheel opens on the value, or is turned to `wanted` first. */
function answer(settings: WheelSettings, value?: unknown, wanted?: unknown[]) {
  const wheel = wheelOf(settings)
  const columns = turnWheel(wheel.columns, (wanted as string[]) ?? wheel.read(value))
  // `turnWheel` stands on a disabled option only when its column has no other. A column without
  // options has no `chosen` at all, and that undefined goes on to `write`.
  if (columns.some(({ chosen }) => chosen?.disabled)) return undefined
  return wheel.write(columns.map(({ chosen }) => chosen?.value))
}

/**
 * 26 March 2025 is a Wednesday, so the wheel moves on to the 29th; from Monday 30 March 2026 the
 * next Saturday is already in April.
 */
const saturdays = (_: string, weekday: string) => weekday === '六'

// Where a number isn't offered, the nearest wins: 18:03 in steps of 5 is 3 away from 00 but 2 from
// 05, and age 17 is 2 away from 15 but 1 from 18.
test.each<[string, WheelSettings, unknown, unknown]>([
  ['a date as the service writes it', { kind: 'date' }, '2025-3-6 00:00:00.0', '2025/03/06'],
  ['a date as the caller writes it', { kind: 'date', pattern: 'yyyy-MM-dd' }, '2025-03-06', '2025-03-06'],
  ['a date before the least', { kind: 'date', min: '2026/03/10' }, '2020/12/20', '2026/03/10'],
  ['a date after the greatest', { kind: 'date', max: new Date(2026, 2, 10) }, '2030/05/20', '2026/03/10'],
  ['a day that is closed', { kind: 'date', allowed: saturdays }, '2025/03/26', '2025/03/29'],
  [
    'a month that has no open day left',
    { kind: 'date', allowed: saturdays, min: '2026/03/30' },
    '2026/03/30',
    '2026/04/04',
  ],
  ['no open day at all', { kind: 'date', allowed: () => false }, '2025/03/26', undefined],
  ['no day between the bounds', { kind: 'date', min: '2026/03/10', max: '2026/03/09' }, '2026/03/10', undefined],
  ['a month', { kind: 'month' }, '2025/3', '2025/03'],
  ['no time yet', { kind: 'time', opensAt: '18:00' }, '', '18:00'],
  ['a time between the steps', { kind: 'time', minuteStep: 5 }, '18:03', '18:05'],
  ['midnight as the end of a day', { kind: 'time', min: '01:00', max: '24:00', minuteStep: 60 }, '24:00', '24:00'],
  ['a closed half hour', { kind: 'time', minuteStep: 30, allowed: (time) => time !== '20:30' }, '20:30', '20:00'],
  ['a moment', { kind: 'dateTime', min: '2025/12/31', max: '2026/01/02' }, '2026/01/02 23:55', '2026/01/02 23:55'],
  ['a duration', { kind: 'duration' }, '12月', '12月'],
  ['a duration that is no number', { kind: 'duration', units: ['月', '日'] }, '无期限', '1月'],
  [
    'an id that came as text',
    {
      options: [
        { text: '无', value: 0 },
        { text: '赠课', value: 7 },
      ],
    },
    '7',
    7,
  ],
  ['an age that is not offered', { options: [14, 15, 18, 20] }, 17, 18],
])('the wheel opens on %s', (_, settings, value, expected) => {
  expect(answer(settings, value)).toBe(expected)
})

test('a column follows those before it', () => {
  // February 2024 ends with the 29th, the nearest to the wanted 31.
  expect(answer({ kind: 'date' }, undefined, [2024, 2, 31])).toBe('2024/02/29')
  const columns = [
    { options: ['湖北省', '上海市'] },
    { options: (province: string) => (province === '上海市' ? ['黄浦区'] : ['武汉市', '宜昌市']) },
  ]
  // 宜昌市 isn't offered after 上海市, and names have no distance as numbers, so the first option
  // stands.
  expect(answer({ columns }, undefined, ['上海市', '宜昌市'])).toEqual(['上海市', '黄浦区'])
})
