/*
 * Adds a trial pack over three price standards and gives the first two open trial bookings of the
 * school a charge to draw on. The bookings have to be there already; each is sold through the
 * trial rules at the date its lead was registered, and then linked to its charge.
 */
import { addDays } from '@/service/values/days'
import type { Org } from '../records'
import { cancelTrialCharge, priceOf, sellTrialCharge } from '../rules/recruitment/trialCharges'
import type { Store } from '../store'

/** A combined pack, and charges behind the trial lessons that are booked; the first lead has one of every kind. */
export function seedTrials(store: Store, { id: orgId }: Org, today: string) {
  const standardIds = store.priceStandards.where('orgId', orgId).map(({ id }) => id)
  // The pack needs three standards; with fewer, the bookings stay without a charge too.
  if (standardIds.length < 3) return
  const combined = {
    name: '三科联报体验包',
    price: '199.00',
    classhourNum: 6,
    validTime: '2月',
    remarks: '三类课程任选',
  }
  const shares = standardIds.slice(0, 3).map((standardId) => ({ id: store.newId(), standardId }))
  store.trialPacks.add({ ...combined, orgId, shares })

  // The label finds bookings of all institutions, so the school is checked through the enrollment.
  const bookings = store.studentAttendance
    .where('label', '预约试课')
    .filter(({ enrollId, state }) => state === '未处理' && store.enrollments.get(enrollId)!.orgId === orgId)
  for (const [index, booking] of bookings.slice(0, 2).entries()) {
    const { id: enrollId, createDate: date, followTeacherId: operatorId } = store.enrollments.get(booking.enrollId)!
    const desk = { store, now: new Date(date), operatorId }
    const { standardId, hours } = priceOf(store, store.classHours.get(booking.classhourId)!)
    const usual = { orgId, enrollId, name: '体验课', hours: 2, shares: [{ standardId }], endDate: '', remarks: '' }
    // Takes the usual terms, and replaces only those that are passed.
    const sell = (cents: number, terms: Partial<typeof usual> & { isSingle?: true }) =>
      sellTrialCharge(desk, { ...usual, ...terms }, { cents, date, payType: '微信', handmanId: operatorId })

    // Puts the lesson's own standard first and drops its repeat: 3 with 1, 2, 3 gives 3, 1, 2. A
    // limit of 2 for each makes the 6 hours of the pack.
    const three = [...new Set([standardId, ...standardIds])].slice(0, 3).map((id) => ({ standardId: id, limit: 2 }))
    // The first lead also gets a cancelled charge, and a free one that ended yesterday.
    if (!index) {
      cancelTrialCharge(desk, sell(9900, { remarks: '家长改买组合包' }))
      sell(0, { name: '地推体验券', hours: 1, endDate: addDays(today, -1) })
    }
    const { id: chargeId } = index
      ? sell(6000, { name: '单次试课', isSingle: true, hours })
      : sell(19_900, { name: combined.name, hours: 6, shares: three, endDate: addDays(today, 45) })
    // Links to the charge sold last, not to the cancelled or ended one.
    booking.trial = { chargeId, standardId, hours }
  }
}
