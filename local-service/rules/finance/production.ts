/** What the lessons of an institution were worth, and who taught them. All of it follows from the attendance. */

import { type ClasshourCount, classhourCounts } from '@/records/reports'
import { toCents } from '@/service/fees/money'
import type { Context } from '../../context'
import type { Charge, Class, ClassHour, Id, OrgTeacher, TeacherAttendance } from '../../records'
import type { Store } from '../../store'
import { lessonsOf } from '../classes/schedule'
import { type Entry, expectedIn, isTaught } from '../fees/ledger'
import { isFound } from '../teaching/lessonRecords'
import { isIn, type Period } from '../values/months'

export const lessonsIn = (store: Store, orgId: Id, period: Period): ClassHour[] =>
  store.classes.where('orgId', orgId).flatMap((ownClass) => lessonsOf(store, ownClass).filter(isIn(period)))

export const isTrial = ({ label }: Entry) => label === '预约试课'

/** The students who used a lesson up: those who came and the truants, without those on trial. */
export const consumersOf = (store: Store, hour: ClassHour) =>
  expectedIn(store, hour).filter((entry) => isTaught(entry) && !isTrial(entry))

/** In cents. A charge without a number of class hours has the price of its fee standard. */
function hourPriceOf({ priceCents, buyHours, giveHours, unitPrice }: Charge): number {
  return buyHours + giveHours ? priceCents / (buyHours + giveHours) : toCents(unitPrice)
}

function centsOf(store: Store, { chargeId, hours }: Entry): number {
  const charge = store.charges.get(chargeId)
  return charge ? Math.round(hours * hourPriceOf(charge)) : 0
}

/** Those who signed in for a role; where nobody did, the class's teacher, who was due. */
function teachersIn(store: Store, hour: ClassHour, role: TeacherAttendance['role']) {
  const { mainTeachId, pkTeachId } = hour.formerTeachers ?? store.classes.get(hour.classId)!
  const present = store.teacherAttendance.where('classhourId', hour.id)
  const signedIn = present.filter((each) => each.role === role).map(({ orgTeacherId }) => orgTeacherId)
  const due = role === '主课老师' ? mainTeachId : pkTeachId
  const isDue = !signedIn.length && !present.some(({ orgTeacherId }) => orgTeacherId === due)
  const teachers = (isDue ? [due] : signedIn).flatMap((id) => store.orgTeachers.get(id) ?? [])
  return { teachers, haveSignedIn: signedIn.length > 0 }
}

/** The lessons of a period that were used up, the latest first; the search is for their main teacher. */
export function readProduction({ store, requireTag }: Context, orgId: Id, period: Period, search = '') {
  requireTag(orgId, 'analysis_tag')
  return lessonsIn(store, orgId, period)
    .map((hour) => {
      const consumers = consumersOf(store, hour)
      return {
        date: hour.date,
        time: `${hour.date} ${hour.startTime}-${hour.endTime}`,
        className: store.classes.get(hour.classId)!.name,
        teacher: teachersIn(store, hour, '主课老师').teachers.at(0),
        personTimes: consumers.length,
        cents: consumers.reduce((sum, entry) => sum + centsOf(store, entry), 0),
      }
    })
    .filter(
      ({ personTimes, teacher }) => personTimes && (!search || isFound(search, [teacher?.name, teacher?.aliasname])),
    )
    .sort((a, b) => b.time.localeCompare(a.time))
}

export type Counts = Record<ClasshourCount, number>

/** The eight counts, each by a function of its name. */
export const countsBy = (count: (name: ClasshourCount) => number) =>
  Object.fromEntries(classhourCounts.flat().map((name) => [name, count(name)])) as Counts

const [mainLessons, mainStudents, subLessons, subStudents] = classhourCounts
const roles = [
  ['主课老师', mainLessons, mainStudents],
  ['助教老师', subLessons, subStudents],
] as const

/** By teacher and class. Students are counted in the lessons that the teacher signed in for. */
export function countLessons(store: Store, orgId: Id, period: Period, search: string, withTrials: boolean) {
  const byTeacher = new Map<OrgTeacher, Map<Class, Counts>>()
  function countsOf(teacher: OrgTeacher, ownClass: Class): Counts {
    const byClass = byTeacher.get(teacher) ?? new Map<Class, Counts>()
    const counts = byClass.get(ownClass) ?? countsBy(() => 0)
    byTeacher.set(teacher, byClass.set(ownClass, counts))
    return counts
  }

  for (const hour of lessonsIn(store, orgId, period)) {
    const ownClass = store.classes.get(hour.classId)!
    const students = expectedIn(store, hour).filter((entry) => withTrials || !isTrial(entry))
    for (const [role, [held, due], [came, expected]] of roles) {
      const { teachers, haveSignedIn } = teachersIn(store, hour, role)
      for (const teacher of teachers) {
        if (!isFound(search, [teacher.name, teacher.aliasname, ownClass.name])) continue
        const counts = countsOf(teacher, ownClass)
        counts[due]++
        if (!haveSignedIn) continue
        counts[held]++
        counts[came] += students.filter(({ state }) => state === '出勤').length
        counts[expected] += students.length
      }
    }
  }
  return [...byTeacher].map(([teacher, byClass]) => ({
    teacher,
    classes: [...byClass].map(([{ name }, counts]) => ({ name, counts })),
  }))
}
