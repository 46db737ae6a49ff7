import type { SignedInTeacher } from '@/records/attendance'
import type { Classhour, ClasshourStudent, ClasshourStudentLabel, Phase } from '@/records/classhour'
import { getMyDay } from '@/service/values/days'
import type { ClassHour, TeacherAttendance } from '../records'
import { type Entry, leavesOf, needsRenewal } from '../rules/fees/ledger'
import { entryId } from '../rules/teaching/attendance'
import { hasBegun, isOver } from '../rules/teaching/teaching'
import type { Store } from '../store'

export const timeSpan = ({ startTime, endTime }: ClassHour) => `${startTime}-${endTime}`

export const datedHour = (hour: ClassHour) => ({
  classDate: hour.date,
  weekday: getMyDay(hour.date),
  classhourDuration: timeSpan(hour),
})

/**
 * A lesson can be prepared until it is over and summed up once it has begun; its attendance is always open, since
 * leaves are asked for early and mistakes mended late.
 */
function phasesOf(hour: ClassHour, now: Date): Phase[] {
  const phases: Phase[] = [2]
  if (!isOver(hour, now)) phases.unshift(1)
  if (hasBegun(hour, now)) phases.push(3)
  return phases
}

/** A class hour in the strip of its class. */
export const stripRow = (hour: ClassHour, className: string, now: Date): Classhour => ({
  classhourId: hour.id,
  className,
  classDate: hour.date,
  timeDuration: timeSpan(hour),
  type: phasesOf(hour, now),
})

export function signedInTeacher(store: Store, { orgTeacherId }: TeacherAttendance): SignedInTeacher {
  const { id, aliasname, teacherId } = store.orgTeachers.get(orgTeacherId)!
  return { id, name: aliasname, img: store.teachers.get(teacherId)!.portraitLink }
}

/** Where a student who was moved came from or went to. */
function otherHour(store: Store, { label, otherClasshourId }: Entry): Partial<ClasshourStudent> {
  const hour = store.classHours.get(otherClasshourId)
  if (!hour) return {}
  const { name } = store.classes.get(hour.classId)!
  const time = `${hour.date} ${timeSpan(hour)}`
  return label === '临时调出'
    ? { outClassHourName: name, outClassHourNameDateTime: time, adjustClshInfo: `调出至|${name}|${time}` }
    : { adjustInfo: `${name}|${time}` }
}

/** A student's entry in a class hour. */
export function classhourStudent(store: Store, entry: Entry): ClasshourStudent {
  const { enrollId, chargeId, state, parentAnswer } = entry
  const { name, aliasname, portraitLink } = store.students.get(store.enrollments.get(enrollId)!.stuId)!
  const charge = store.charges.get(chargeId)
  const leaves = leavesOf(store, chargeId, entry.classhourId)
  const { qingJiaLimitNum, yiQingJiaNum } = leaves
  return {
    id: entryId(store, entry),
    enrollId,
    name,
    aliasName: aliasname,
    img: portraitLink,
    portraitLink,
    state,
    label: entry.label as ClasshourStudentLabel,
    isActive: store.parents.where('enrollId', enrollId).some(({ isActive }) => isActive),
    lastClassHour: charge !== undefined && needsRenewal(store, charge),
    ...leaves,
    spendType: charge?.type ?? '',
    signinStatusUser: parentAnswer?.comes ?? null,
    reason: parentAnswer?.reason,
    tip: qingJiaLimitNum < 0 ? '请假次数不限' : `可请假${qingJiaLimitNum}次，已请假${yiQingJiaNum}次`,
    ...otherHour(store, entry),
  }
}
