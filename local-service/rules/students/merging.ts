/** Two registrations of one child become one. */

import { Refused } from '../../context'
import type { ClassStudent, Enrollment, Id, StudentAttendance } from '../../records'
import { type Store, Table } from '../../store'
import { dropEntry } from '../classes/transfers'
import { parentsOf } from './followUp'

/** By these names a record of any kind refers to a student or a parent. */
const reference = /(enroll|referrer|stu|student|parent|payer)Ids?$/i

/** Tells whether anything within the value was changed. */
function repoint(value: unknown, successors: Map<unknown, Id>): boolean {
  if (typeof value !== 'object' || value === null) return false
  const changes = Object.entries(value).map(([field, held]) => {
    if (!reference.test(field)) return repoint(held, successors)
    if (![held].flat().some((id) => successors.has(id))) return false
    const next = Array.isArray(held) ? [...new Set(held.map((id) => successors.get(id) ?? id))] : successors.get(held)
    Object.assign(value, { [field]: next })
    return true
  })
  return changes.includes(true)
}

/** What the first leaves empty is taken from the second. */
const completed = <Row extends object>(first: Row, second: Row): Row => ({
  ...second,
  ...Object.fromEntries(Object.entries(first).filter(([, value]) => value !== undefined && value !== '')),
})

/** The rows of the two students that are about the same thing. */
function twins<Row extends { id: Id; enrollId: Id }>(
  table: Table<Row>,
  [kept, gone]: Enrollment[],
  areAlike: (own: Row, other: Row) => boolean,
): [Row, Row][] {
  const others = table.where('enrollId', gone.id)
  return table.where('enrollId', kept.id).flatMap((own) => {
    const other = others.find((each) => areAlike(own, each))
    return other ? [[own, other]] : []
  })
}

const lastDay = ({ leaveDate }: ClassStudent) => leaveDate ?? '9999'

function joinPlaces(store: Store, pair: Enrollment[]) {
  const overlap = (a: ClassStudent, b: ClassStudent) =>
    a.classId === b.classId && a.joinDate < lastDay(b) && b.joinDate < lastDay(a)
  for (const [own, other] of twins(store.classStudents, pair, overlap)) {
    const [joinDate] = [own.joinDate, other.joinDate].sort()
    const { leaveDate } = lastDay(own) > lastDay(other) ? own : other
    store.classStudents.remove(other.id)
    store.classStudents.add({ ...completed(own, other), joinDate, leaveDate })
  }
}

const weightOf = ({ hours, state, isRemoved }: StudentAttendance) =>
  hours ? 3 : isRemoved ? 0 : state === '未处理' ? 1 : 2

/** Of two marks in one class hour the one stays that says more. No class hours are given back in passing. */
function joinMarks(store: Store, pair: Enrollment[]) {
  const marks = twins(store.studentAttendance, pair, (a, b) => a.classhourId === b.classhourId)
  const twice = marks.find((both) => both.every(({ hours }) => hours))
  if (twice) {
    const { date } = store.classHours.get(twice[0].classhourId)!
    throw new Refused(`两位学员在${date}的同一节课都扣了课时，请先修改考勤`)
  }
  for (const [own, other] of marks) dropEntry(store, weightOf(other) > weightOf(own) ? own : other)
}

/** All that refers to `gone` refers to `kept` afterwards, in whatever table; what both had alike stays once. */
export function mergeStudents(store: Store, kept: Enrollment, gone: Enrollment): void {
  const pair = [kept, gone]
  joinMarks(store, pair)
  joinPlaces(store, pair)
  for (const [, other] of twins(store.courseIntents, pair, (a, b) => a.courseId === b.courseId)) {
    store.courseIntents.remove(other.id)
  }

  const firstParentId = (parentsOf(store, kept)[0] ?? parentsOf(store, gone)[0])?.id
  const successors = new Map<unknown, Id>([[gone.id, kept.id]])
  for (const [own, other] of twins(store.parents, pair, (a, b) => a.phone === b.phone)) {
    store.parents.add({ ...completed(own, other), isActive: own.isActive || other.isActive })
    store.parents.remove(other.id)
    successors.set(other.id, own.id)
  }

  const { state, runOff, isInvalid } =
    pair.find(({ state }) => state === '在读') ?? (kept.state === '流失' ? gone : kept)
  const { referrerId, referrer } =
    pair.find((each) => each.referrerId && !pair.some(({ id }) => id === each.referrerId)) ?? {}
  store.enrollments.remove(gone.id)
  store.enrollments.add({
    ...completed(kept, gone),
    ...{ state, runOff, isInvalid, referrerId, referrer, firstParentId },
    labelIds: [...new Set(pair.flatMap(({ labelIds = [] }) => labelIds))],
    remark: [...new Set(pair.flatMap(({ remark }) => remark || []))].join('\n'),
  })
  store.students.add(completed(store.students.get(kept.stuId)!, store.students.get(gone.stuId)!))
  // Another institution may know the child by the same record.
  if (!store.enrollments.where('stuId', gone.stuId).length) {
    store.students.remove(gone.stuId)
    successors.set(gone.stuId, kept.stuId)
  }

  for (const table of Object.values(store)) {
    if (table instanceof Table) for (const row of [...table]) if (repoint(row, successors)) table.add(row)
  }
}
