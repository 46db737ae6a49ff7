import type { TrialCharge } from '#service/records/index'
import { hoursLeft, sellTrialCharge } from '#service/rules/recruitment/trialCharges'
import type { Store } from '#service/store'
import { aClass, aClassHour, aCourse, aStandard, aStudent } from './builders'

/**
 * The lead 测小雨, and three standards 陶艺, 围棋 and 轮滑 with one pack over all of them. Each has a class with a lesson
 * this morning, one on Saturday and one next week; a lesson of 轮滑 takes two hours.
 */
export function aTrialSchool(store: Store) {
  const { id: enrollId, orgId } = store.enrollments.add({ ...aStudent(store, '测小雨', '13977770000'), state: '潜在' })
  const [{ id: mainTeachId }] = store.orgTeachers
  const [clay, go, skating] = ['陶艺', '围棋', '轮滑'].map((name, index) => {
    const standardId = aStandard(store, { name: `${name}标准`, singleTryCoursePrice: `${50 + index * 10}` }).id
    const courseId = aCourse(store, { name, spendId: standardId }).id
    const period = { startDate: '2026/12/16', endDate: '2026/12/26' }
    const plan = { name: `${name}一班`, courseId, mainTeachId, courseMinusNum: index === 2 ? 2 : 1, ...period }
    const classId = aClass(store, plan).id
    const hourIds = ['2026/12/16', '2026/12/19', '2026/12/26'].map((date) => aClassHour(store, { classId, date }).id)
    return { standardId, courseId, classId, hourIds }
  })
  const shares = [clay, go, skating].map(({ standardId }) => ({ id: store.newId(), standardId }))
  const terms = { name: '三合一', price: '199', classhourNum: 6, validTime: '15日', remarks: '' }
  const packId = store.trialPacks.add({ ...terms, orgId, shares }).id
  const charges = () => store.trialCharges.where('enrollId', enrollId)

  return {
    orgId,
    enrollId,
    clay,
    go,
    skating,
    packId,
    charges,
    left: () => charges().map((charge) => hoursLeft(store, charge)),
    /** In cents, entry by entry. */
    income: () => store.cashFlow.where('enrollId', enrollId).map(({ type, cents }) => [type, cents]),
    booked: () => store.studentAttendance.where('enrollId', enrollId).map(({ classhourId }) => classhourId),
    /** For 99 yuan; three hours of 陶艺, unless it is said otherwise. */
    aTrialCharge({ date = '2026/12/10', ...given }: Partial<TrialCharge> = {}) {
      const usual = { orgId, enrollId, name: '陶艺体验', hours: 3, shares: [{ standardId: clay.standardId }] }
      const bought = { ...usual, endDate: '', remarks: '', ...given }
      return sellTrialCharge({ store, now: new Date(date) }, bought, { cents: 9900, date, payType: '微信' })
    },
  }
}
