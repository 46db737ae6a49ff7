import { dateToStr } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { Class, ClassHour, OrgTeacher } from '../../records'
import type { Store } from '../../store'
import { requireClass } from '../classes/classes'
import { dropEntry } from '../classes/transfers'
import { followsClass } from '../feed/feed'
import { type Entry, expectedIn, isTaught, leavesOf, marked } from '../fees/ledger'
import { isSignedIn } from './teacherAttendance'

function heldHour({ classHours, classes }: Store, id: unknown): [ClassHour, Class] {
  const hour = classHours.get(id)
  if (hour?.state !== '正常') throw new Refused('该课时已删除或已改时间，请返回刷新')
  return [hour, classes.get(hour.classId)!]
}

/** A class hour, for a caller who may take its attendance; who is signed in may stand in for another teacher. */
export function attendedHour(context: Context, id: unknown): [ClassHour, OrgTeacher] {
  const [hour, ownClass] = heldHour(context.store, id)
  const tags = ['jiaowu_tag', 'jiaoxue_tag']
  const member = context.requireTag(ownClass.orgId, ...tags)
  return [hour, isSignedIn(context.store, hour, member) ? member : requireClass(context, ownClass, ...tags)]
}

/** A class hour, for a caller to whom the feed shows its works and messages: he may read them where they are written. */
export function followedHour(context: Context, id: unknown): [ClassHour, OrgTeacher] {
  const [hour, ownClass] = heldHour(context.store, id)
  const member = context.memberOf(ownClass.orgId)
  return followsClass(member, ownClass) ? [hour, member] : attendedHour(context, id)
}

/** A trial is known by its booking, any other entry of a class hour by the student. */
export const entryId = (store: Store, { id, enrollId, label }: Entry) =>
  label === '预约试课' ? id! : store.enrollments.get(enrollId)!.stuId

/** Takes a student off a class hour; one of the class's own stays away from it for good. */
export function takeOff(store: Store, entry: Entry, orgTeacherId: number): void {
  if (entry.label) dropEntry(store, entry)
  else store.studentAttendance.add({ ...marked(store, entry, '未处理', orgTeacherId), isRemoved: true })
}

/** The entry of a student who can be marked in the class hour. */
export function markableEntry(store: Store, hour: ClassHour, isAsked: (entry: Entry) => boolean): Entry {
  const entry = expectedIn(store, hour).find(isAsked)
  if (!entry) throw new Refused('该学员已不在本节课')
  return entry
}

/** An absence is a leave while the student's charge allows one; a trial has none. */
export function kindOfAbsence(store: Store, { chargeId, classhourId, label }: Entry): Entry['state'] {
  const { qingJiaLimitNum, yiQingJiaNum } = leavesOf(store, chargeId, classhourId)
  return label !== '预约试课' && (qingJiaLimitNum < 0 || yiQingJiaNum < qingJiaLimitNum) ? '请假' : '旷课'
}

/** Nobody has come or stayed away before the day of the lesson. */
export function requireDue({ date }: ClassHour, state: Entry['state'], now: Date): void {
  if (isTaught({ state }) && date > dateToStr(now)) throw new Refused('班级尚未开始，不能提前打考勤')
}

/** In whole percents, as a text. */
export const rate = (part: number, whole: number) => `${whole ? Math.round((part / whole) * 100) : 0}%`
