/*
 * Checks how schedule text becomes display lines, how class hours of one room get their overlap
 * lists, and which position of a strip counts as nearest. The first two functions write their
 * results into the rows they are given, so the tests read those rows afterwards. The position
 * depends on the clock, which is therefore set before each search and restored after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { handleClassTime, handleOverlapClasshours, seachPosCourse } from './classHours'

afterEach(() => vi.useRealTimers())

const gap = ' '.repeat(8)
const days = ['周一', '周二', '周三', '周四', '周五', '周六', '周日']

// A full week must become 每天 before the text is split at " | ", or the last case would give seven
// lines.
test.each([
  ['18:00-19:30 周一、周三 | 10:00-11:30 周日', [`18:00-19:30${gap}周一 |周三`, `10:00-11:30${gap}周日`]],
  [`08:00-09:00 ${days.join('、')} | 10:00-11:30 周日`, [`08:00-09:00${gap}每天`, `10:00-11:30${gap}周日`]],
  [`08:00-09:00 ${days.join('、 ')}`, [`08:00-09:00${gap}每天`]],
  [`08:00-09:00 ${days.join(' | ')}`, [`08:00-09:00${gap}每天`]],
])('the schedule "%s"', (classTime, lines) => {
  const row: { classTime: string | string[] } = { classTime }
  handleClassTime(row)
  expect(row.classTime).toEqual(lines)
})

test('class hours of one room that overlap list each other', () => {
  const classHour = (classhourId: number, roomId: number | string, startTime: string, endTime: string) => ({
    classhourId,
    roomId,
    startTime: `2019/03/04 ${startTime}`,
    endTime: `2019/03/04 ${endTime}`,
    classId: classhourId * 10,
    className: `${classhourId}班`,
    isSelf: false,
    lastClassHour: false,
  })
  const classHours = [
    classHour(1, 7, '10:00', '11:00'),
    classHour(2, '7', '11:00', '12:00'),
    classHour(3, 7, '10:30', '10:45'),
    classHour(4, 8, '10:00', '11:00'),
    classHour(5, 9, '10:00', '11:00'),
  ]
  handleOverlapClasshours([{ id: '7' }, { id: 8 }], classHours)
  const overlaps = classHours.map((one) => 'CD' in one && (one.CD as typeof classHours).map((name) => name.classhourId))
  // Hours 1 and 2 only touch at 11:00, which is no overlap, and '7' equals 7 as a room. Each list
  // begins with its own hour; room 9 isn't listed, so hour 5 gets no list.
  expect(overlaps).toEqual([[1, 3], [2], [3, 1], [4], false])
  expect(classHours[3]).toHaveProperty('CD', [
    { classId: 40, classhourId: 4, className: '4班', isSelf: false, lastClassHour: false },
  ])
})

const entry = (classhourId: number, classId: number, classDate: string, timeDuration: string) => ({
  classhourId,
  classId,
  classDate,
  timeDuration,
})
/**
 * Seen from 02:00 on 2016/05/08, entry 3 ended 2 h 1 min ago, entry 1 starts in 6 h and entry 5 in
 * 32 h, while entry 4 ended 39 h ago.
 */
const strip = [
  entry(1, 1, '2016/05/08', '08:00-09:00'),
  entry(2, 2, '2016/05/08', '15:00-16:00'),
  entry(3, 1, '2016/05/07', '23:00-23:59'),
  entry(4, 3, '2016/05/06', '10:00-11:00'),
  entry(5, 3, '2016/05/09', '10:00-11:00'),
  entry(6, 4, '2016/03/01', '10:00-11:00'),
]

test.each([
  ['the same class hour', { classhourId: '4', classId: 3 }, 3],
  ['the same class today, though yesterday is nearer', { classhourId: 99, classId: '1' }, 0],
  ['the same class on another day', { classhourId: 99, classId: 3 }, 4],
  ['the nearest of today, for a class too far away', { classhourId: 99, classId: 4 }, 0],
  ['the nearest of today, without a current one', undefined, 0],
])('the strip shows %s', (_, current, position) => {
  vi.setSystemTime(new Date(2016, 4, 8, 2, 0))
  // The last two characters of the phase choose the list; the other two are empty, so a wrong
  // choice would give -1.
  expect(seachPosCourse([], strip, [], '课前-课中', current)).toBe(position)
  expect(seachPosCourse(strip, [], [], '课前', current)).toBe(position)
  expect(seachPosCourse([], [], strip, '课中-课后', current)).toBe(position)
})

test('nothing is near after a long holiday', () => {
  vi.setSystemTime(new Date(2016, 7, 1))
  expect(seachPosCourse([], strip, [], '课中')).toBe(-1)
})
