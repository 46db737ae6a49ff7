import { type Context, Refused } from '../../context'
import type { ClassHour, Id, TrialCharge } from '../../records'
import type { Store } from '../../store'
import { addGuest, entryIn } from '../classes/transfers'
import type { Desk } from '../finance/cashFlow'
import { fitsStandards, priceOf, requireStanding, stateFor } from './trialCharges'

/** Lessons of the caller's institution, each once. */
export function ownHours({ store, memberOf }: Context, orgId: Id, ids: Id[]): ClassHour[] {
  memberOf(orgId)
  return [...new Set(ids)].map((id) => {
    const hour = store.classHours.get(id)
    if (hour?.state === '正常' && store.classes.get(hour.classId)!.orgId === orgId) return hour
    throw new Refused('该课时已删除或已改时间，请返回刷新')
  })
}

/** Refuses class hours that the student is in already, or that the charge can't pay for. */
export function checkBooking(store: Store, enrollId: Id, hours: ClassHour[], charge?: TrialCharge): void {
  const { name } = store.students.get(store.enrollments.get(enrollId)!.stuId)!
  const taken = hours.find((hour) => entryIn(store, hour, enrollId))
  if (taken) throw new Refused(`${name}已在 ${taken.date} ${taken.startTime} 的课时中`)
  if (!charge) return
  requireStanding(charge)
  const state = stateFor(store, charge, hours)
  if (state === '已过期' || state === '课时不足') throw new Refused(`${name}的试课费用“${charge.name}”${state}`)
}

/**
 * Puts the student into the class hours, and notes his interest in their courses. Hours that don't fit the charge's
 * standards lift its limits; those of a standard that it doesn't name stand under its first.
 */
export function bookTrials({ store, now, operatorId }: Desk, enrollId: Id, hours: ClassHour[], charge?: TrialCharge) {
  if (charge && !fitsStandards(store, charge, hours)) {
    charge.shares = charge.shares.map(({ standardId }) => ({ standardId }))
  }
  const lines = hours.map((hour) => {
    const { name, courseId } = store.classes.get(hour.classId)!
    const price = priceOf(store, hour)
    const share = charge?.shares.find(({ standardId }) => standardId === price.standardId) ?? charge?.shares[0]
    const trial = charge && { chargeId: charge.id, standardId: share!.standardId, hours: price.hours }
    addGuest(store, hour, { enrollId, label: '预约试课', trial })
    const intent = store.courseIntents.where('enrollId', enrollId).find((each) => each.courseId === courseId)
    store.courseIntents.add({ ...intent, enrollId, courseId, state: '有意向' })
    return `预约课时：${name} ${hour.date} ${hour.startTime}-${hour.endTime}`
  })
  store.followUps.add({ enrollId, type: '预约试课', orgTeacherId: operatorId, madeAt: now.getTime(), lines })
}
