/*
 * Places a student in a class hour beside his usual ones, either as a guest in an additional one
 * or moved over from one he missed. Both actions settle who the caller is and whether the class
 * hour can take the student before `addGuest` or `transfer` is called. When attendance is sent
 * along, the entry that those two return goes on to `marked`, so the entry has to exist first. The
 * charge is extended last, and only for a move.
 */
import { dateToStr, slashed } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { ClassHour, Id, OrgTeacher } from '../../records'
import { isTaughtBy } from '../../rules/classes/classes'
import { missedEntry, requireNewcomers } from '../../rules/classes/guests'
import { addGuest, transfer } from '../../rules/classes/transfers'
import { usableCharge, writeLog } from '../../rules/fees/charges'
import { marked } from '../../rules/fees/ledger'
import { enrollmentIn } from '../../rules/students/students'
import { attendedHour } from '../../rules/teaching/attendance'

function requireBegun({ now }: Context, { date }: ClassHour): void {
  // The comparison is by day: a class hour later today passes, one dated tomorrow is refused.
  if (date > dateToStr(now)) throw new Refused('班级尚未开始，不能提前打考勤')
}

/** The class hour that a student is moved into, for a caller who may take the attendance of either of the two. */
function visitedHour(context: Context, sourceId: Id, targetId: Id): [ClassHour, OrgTeacher] {
  const { classHours, classes } = context.store
  const target = classHours.get(targetId)
  if (target?.state !== '正常') throw new Refused('该课时已删除或已改时间，请返回刷新')
  const visited = classes.get(target.classId)!
  // Attendance rights are asked for on the target if the caller teaches the visited class,
  // otherwise on the source, so a teacher of either class can make the move. Through the source,
  // the member may belong to another institution, which is why the two are compared next.
  const [, member] = attendedHour(context, isTaughtBy(visited, context.memberOf(visited.orgId)) ? targetId : sourceId)
  if (member.orgId !== visited.orgId) throw new Refused('不能调入其他机构的课时')
  return [target, member]
}

/** A charge that ends earlier lasts until the day. */
function extend({ store, now }: Context, operatorId: Id, chargeId: Id | undefined, endDate: string): void {
  const charge = store.charges.get(chargeId)
  // A charge is never shortened: with `endDate` 2024/05/20, one that ends on 2024/05/10 is
  // extended, while one that ends on 2024/05/31 or has no end date stays as it is.
  if (!charge?.endDate || charge.endDate >= endDate) return
  const memo = `因临时调课，结束日期由${charge.endDate}延长至${endDate}`
  writeLog({ store, now, operatorId }, store.charges.add({ ...charge, endDate }), { type: '修改', memo })
}

export default {
  tempaddclasshour({ classhourId, stuId, chargeId, userId, isAttend, orgTeacherId }, context) {
    const { store } = context
    context.requireOwnPlace(orgTeacherId)
    context.requireSelf(userId)
    const [hour, member] = attendedHour(context, classhourId)
    const { id: enrollId } = enrollmentIn(store, member.orgId, stuId)
    usableCharge(context, enrollId, chargeId)
    requireNewcomers(store, [{ enrollId }], hour)
    if (isAttend) requireBegun(context, hour)

    const added = addGuest(store, hour, { enrollId, chargeId, label: '临时加课' })
    if (isAttend) store.studentAttendance.add(marked(store, added, '出勤', member.id))
    return { result: true }
  },

  /** Whether the student was truant is known from his entry. */
  changestudentclasshour(
    { stuId, classHourIdBefore, classHourIdAfter, afterClassId, isAttend, chargeEndDate, orgTeacherId },
    context,
  ) {
    const { store } = context
    context.requireOwnPlace(orgTeacherId)
    const [hour, member] = visitedHour(context, classHourIdBefore, classHourIdAfter)
    if (afterClassId && afterClassId !== hour.classId) throw new Refused('该课时不属于所选班级')
    // The missed entry is looked for in the source class hour, under the enrollment at the
    // institution that `visitedHour` has matched with the target class.
    const entry = missedEntry(store, member.orgId, classHourIdBefore, enrollmentIn(store, member.orgId, stuId).id)
    requireNewcomers(store, [entry], hour)
    if (isAttend) requireBegun(context, hour)
    // The sent date must have the same form as stored dates, because here and in `extend` they are
    // compared as text.
    const endDate = slashed(chargeEndDate)
    if (endDate > hour.date) throw new Refused('费用日期只能延长至调入课时日期')

    const moved = transfer(store, entry, hour)
    if (isAttend) store.studentAttendance.add(marked(store, moved, '出勤', member.id))
    extend(context, member.id, entry.chargeId, endDate)
    return true
  },
} satisfies Actions<'classhourstudent'>
