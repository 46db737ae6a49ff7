/*
 * Checks how attendance marks turn into a charge's balance, its count of leaves and the roll of a
 * class hour. Every test starts from taught, which fills a new Store with one class, one student
 * and one charge, then marks lessons or adds rows and reads the result back through the ledger.
 * Nothing is kept between tests, and a balance is reckoned anew at each call from the marks stored
 * by then.
 */
import { describe, expect, test } from 'vitest'
import { aCharge, aClass, aClassHour, aClassStudent, aMark } from '../../../test/schools/builders'
import type { Charge, Class } from '../../records'
import { Store } from '../../store'
import { balanceOf, entriesOf, isAttendanceDone, leavesOf, marked } from './ledger'

/** A class with one student, and lessons on the given days of September 2026. */
function taught(days: number[], charge: Partial<Charge> = {}, given: Partial<Class> = {}) {
  const store = new Store()
  const ownClass = aClass(store, given)
  const paid = aCharge(store, charge)
  // The place names the charge, and entriesOf copies it into the entry, so whatever is marked
  // later is taken from this charge.
  aClassStudent(store, { classId: ownClass.id, chargeId: paid.id })
  const hours = days.map((day) =>
    aClassHour(store, { classId: ownClass.id, date: `2026/09/${String(day).padStart(2, '0')}` }),
  )
  // The lesson is an index into days, not a date. The roll is read again for each mark, so a
  // second mark on a lesson carries the id of the first and replaces it.
  const mark = (lesson: number, state: '出勤' | '请假' | '旷课' | '未处理') =>
    store.studentAttendance.add(marked(store, entriesOf(store, hours[lesson])[0], state, 9))
  return { store, hours, mark, paid, balance: () => balanceOf(store, paid) }
}

// With 2026/09/12 as the last day, the lesson on the 12th is still in time and only the one on the
// 19th goes to beyondEnd. With 5 hours at 2 a lesson, the third is split: 1 used, 1 in
// beyondCount.
test.each<[string, Partial<Charge>, Partial<Class>, object]>([
  ['within what was bought', { buyHours: 8, giveHours: 2 }, {}, { total: 10, used: 3, left: 7, isUsedUp: false }],
  ['hours used before count too', { historyHours: 6 }, {}, { total: 10, used: 3, left: 1 }],
  ['beyond the number', { buyHours: 2 }, {}, { used: 2, left: 0, beyondCount: 1, isUsedUp: true }],
  ['after the last day', { endDate: '2026/09/12' }, {}, { used: 2, left: 8, beyondEnd: 1 }],
  ['several hours for each lesson', { buyHours: 5 }, { courseMinusNum: 2 }, { used: 5, left: 0, beyondCount: 1 }],
  ['by time nothing runs out', { type: '按时间缴费', buyHours: 0 }, {}, { used: 3, beyondCount: 0, isUsedUp: false }],
])('three lessons: %s', (_, charge, ownClass, expected) => {
  const { mark, balance } = taught([5, 12, 19], charge, ownClass)
  mark(0, '出勤')
  mark(1, '旷课')
  mark(2, '出勤')
  expect(balance()).toMatchObject(expected)
})

test('a changed mark gives back what the former one took', () => {
  const { store, hours, mark, balance } = taught([5])
  const steps = (['出勤', '请假', '旷课', '未处理'] as const).map((state) => {
    mark(0, state)
    const { left, leaves } = balance()
    return [state, left, leaves]
  })
  expect(steps).toEqual([
    ['出勤', 9, 0],
    ['请假', 10, 1],
    ['旷课', 9, 0],
    ['未处理', 10, 0],
  ])
  expect(store.studentAttendance.where('classhourId', hours[0].id)).toHaveLength(1)
})

test('a leave counts against the limit, but not the one in the class hour itself', () => {
  const { store, hours, mark, paid } = taught([5, 12, 19], { leaveTimes: '2' })
  mark(0, '请假')
  mark(1, '请假')
  expect(leavesOf(store, paid.id, hours[2].id)).toEqual({ qingJiaLimitNum: 2, yiQingJiaNum: 2 })
  expect(leavesOf(store, paid.id, hours[1].id)).toEqual({ qingJiaLimitNum: 2, yiQingJiaNum: 1 })
  // A leave stays stored when its class hour is deleted, but marksOn skips it, so 2 becomes 1.
  store.classHours.add({ ...hours[0], state: '已删除' })
  expect(leavesOf(store, paid.id)).toEqual({ qingJiaLimitNum: 2, yiQingJiaNum: 1 })
})

describe('the students of a class hour', () => {
  test('are those of the class on that day, and those who were added', () => {
    const { store, hours } = taught([12])
    const [{ id: classhourId, classId }] = hours
    aClassStudent(store, { classId, enrollId: 2, joinDate: '2026/09/12' })
    aClassStudent(store, { classId, enrollId: 3, joinDate: '2026/09/13' })
    aClassStudent(store, { classId, enrollId: 4, leaveDate: '2026/09/12' })
    aClassStudent(store, { classId, enrollId: 5 })
    // The removal outweighs the place: student 5 is in the class and still drops out of the roll.
    aMark(store, { classhourId, enrollId: 5, state: '未处理', isRemoved: true })
    aMark(store, { classhourId, enrollId: 6, state: '未处理', label: '临时加课' })
    const entries = entriesOf(store, hours[0])
    expect(entries.map(({ enrollId, label }) => `${enrollId}${label}`)).toEqual(['1', '2', '6临时加课'])
  })

  test('are all marked, and a main teacher has signed in, when attendance is done', () => {
    const { store, hours, mark } = taught([5])
    mark(0, '请假')
    // The leave counts as marked, so only the main teacher's sign-in is lacking here.
    expect(isAttendanceDone(store, hours[0])).toBe(false)
    store.teacherAttendance.add({ classhourId: hours[0].id, orgTeacherId: 9, role: '主课老师' })
    expect(isAttendanceDone(store, hours[0])).toBe(true)
    mark(0, '未处理')
    expect(isAttendanceDone(store, hours[0])).toBe(false)
  })
})
