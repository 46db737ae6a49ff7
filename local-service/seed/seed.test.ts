/*
 * Seeds fresh stores at fixed days and checks what has to hold for the sample school whatever the
 * day: steady numbers, no clashing lessons, a believable spread of balances, and no data shared
 * between two stores. `schoolOn` is the common start of the tests and hands out the first
 * institution with its store.
 */
import { expect, test } from 'vitest'
import { addDays } from '@/service/values/days'
import { clashingHours } from '../rules/classes/clashes'
import { balanceOf } from '../rules/fees/ledger'
import { Store } from '../store'
import { seed } from './index'

/**
 * Each call makes a new store, so a test may change what it gets.
 */
function schoolOn(day: string) {
  const store = new Store()
  seed(store, new Date(`${day} 10:30`))
  const [org] = store.orgs
  return { store, org }
}

/**
 * Seven days in a row, so each weekday occurs once; from 2026/02/25 they also cross the end of a
 * month.
 */
const week = [0, 1, 2, 3, 4, 5, 6].map((days) => addDays('2026/02/25', days))

test('the school stands alike on every day', () => {
  const books = week.map((day) => {
    const { store, org } = schoolOn(day)
    // Counts the lessons before the day over all institutions, while the charges below are of the
    // first one only.
    const held = [...store.classHours].filter(({ date }) => date < day).length
    const charges = store.charges.where('orgId', org.id).map((charge) => {
      const student = store.students.get(store.enrollments.get(charge.enrollId)!.stuId)!
      return [student.name, charge.name, balanceOf(store, charge).left].join()
    })
    return { held, charges }
  })
  // The charges are compared in their order, so a student who moves in the list fails this as much
  // as a changed balance.
  for (const book of books) expect(book).toEqual(books[0])
})

test.each(week)('no class stands in the way of another, and the sample teacher teaches (%s)', (day) => {
  const { store, org } = schoolOn(day)
  // Collects date and both class names of each clash, so that a failure shows which classes
  // collide.
  const clashes = store.classes.where('orgId', org.id).flatMap((each) =>
    store.classHours
      .where('classId', each.id)
      .flatMap((hour) => clashingHours(store, each, hour, hour.id))
      .map(({ date, classId }) => [date, each.name, store.classes.get(classId)!.name]),
  )
  expect(clashes).toEqual([])

  const teacher = store.orgTeachers.find(({ phone }) => phone === '13800000003')!
  const todays = store.classHours.where('date', day).map(({ classId }) => store.classes.get(classId)!)
  expect(todays.some(({ mainTeachId }) => mainTeachId === teacher.id)).toBe(true)
})

test('most students have class hours left, some have used or owe them', () => {
  const { store, org } = schoolOn('2026/02/25')
  // Holds the enrollments in study; charges of leads and of those who left don't count in the
  // shares below.
  const reading = new Set(
    store.enrollments.where('orgId', org.id).flatMap(({ id, state }) => (state === '在读' ? [id] : [])),
  )
  const balances = store.charges
    .where('orgId', org.id)
    .filter(({ enrollId, type }) => reading.has(enrollId) && type === '按课时缴费')
    .map((charge) => balanceOf(store, charge))
  // The share of balances that pass the test, from 0 to 1. With 200 balances, more than 0.03 means
  // at least 7.
  const part = (test: (balance: (typeof balances)[number]) => boolean) => balances.filter(test).length / balances.length
  expect(reading.size).toBe(200)
  expect(part(({ left }) => left >= 5)).toBeGreaterThan(0.8)
  expect(part(({ left }) => left > 0 && left < 5)).toBeGreaterThan(0.03)
  expect(part(({ beyondCount }) => beyondCount > 0)).toBeGreaterThan(0.01)
})

test('what is changed in one school stays there', () => {
  const first = schoolOn('2026/02/25').store
  // Kept as text, since the objects themselves are changed in the next step.
  const before = JSON.stringify([...first.classes])
  // Changes a nested list in place. If the seed put one shared array into both stores, the second
  // school would show the extra day.
  for (const each of first.classes) each.courseTimes[0]?.week.push('日')
  const second = schoolOn('2026/02/25').store
  expect(JSON.stringify([...second.classes])).toBe(before)
  // New ids have to lie above those of the seeded lessons, or a new record could take an id in
  // use.
  expect(second.newId()).toBeGreaterThan(Math.max(...[...second.classHours].map(({ id }) => id)))
})
