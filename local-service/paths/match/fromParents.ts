/*
 * Settles what parents have sent in for a match: which student an application belongs to, which
 * changed details are accepted, and how an online payment is booked. Each action starts from an
 * entry obtained through ownEntry. Both confirmEnroll and writeoffCharge can tie an entry to a
 * student, so whichever runs first decides, and the other then refuses a different student. A
 * write-off can split one payment into a training charge and a registration fee.
 */
import type { ReceivedOf } from '#contracts/index'
import { type CompetitorField, changeArrow } from '@/records/match'
import { yuanText } from '@/service/fees/money'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { Charge } from '../../records'
import { unitPriceOf } from '../../rules/classes/courses'
import { competitor, competitorProfile, matchOf, ownEntry, studentOfEntry, tieEntry } from '../../rules/exams/matches'
import { sell } from '../../rules/fees/charges'
import { bookIncome, deskOf, readPayment } from '../../rules/finance/cashFlow'
import { registerStudent } from '../../rules/students/students'
import type { Store } from '../../store'

/** The charge that a training fee buys. It is for a course with the fee standard, if possible one that the student takes. */
function trainingTerms(store: Store, sent: ReceivedOf<'/match/writeoffCharge'>, name: string): Omit<Charge, 'id'> {
  const { orgId, enrollId, pricestandardId, trainChargeNum: cents, classhourNum, validDate } = sent
  if (!pricestandardId) throw new Refused('请选择收费标准！')
  const courses = store.courses.where('orgId', orgId).filter(({ spendId }) => spendId === pricestandardId)
  const taken = store.charges.where('enrollId', enrollId).map(({ courseId }) => courseId)
  // If courses 3 and 7 share the fee standard and the student has a charge for 7, course 7 is
  // taken. Without such a charge it is the first course found.
  const course = courses.find(({ id }) => taken.includes(id)) ?? courses[0]
  if (!course) throw new Refused('该收费标准尚未关联课程')
  return {
    orgId,
    enrollId,
    courseId: course.id,
    name,
    type: '按课时缴费',
    unitPrice: unitPriceOf(store, course),
    buyHours: classhourNum,
    giveHours: 0,
    historyHours: 0,
    listCents: cents,
    priceCents: cents,
    startDate: '',
    endDate: validDate === '无期限' ? '' : validDate,
    leaveTimes: '-1',
    salesmanId: sent.salesmenId,
  }
}

const confirmedAlready = '该报名已确认为其他学员'

export default {
  /** To ask again is harmless: it makes no second student. */
  confirmEnroll(sent, context) {
    const { store, now } = context
    const entry = ownEntry(context, sent)
    if (entry.enrollId) {
      if (sent.enrollId && sent.enrollId !== entry.enrollId) throw new Refused(confirmedAlready)
      return { enrollId: entry.enrollId }
    }
    // From the second round on, an application without a chosen student can't lead to a new
    // registration.
    if (!sent.enrollId && entry.round > 1) throw new Refused('本轮只能报名上一轮晋级的学员')
    // Relies on an entry without a student having an applicant.
    const { child, parent } = entry.applicant!
    const mustFillIn = { ...child, sex: child.sex === 1, relationship: parent.role, userPhone: parent.phone }
    // A chosen student has to pass the competitor check. Only when none is chosen is the child
    // registered as a new one.
    const enrollment = sent.enrollId
      ? competitor(store, entry, sent.enrollId)
      : registerStudent(store, { orgId: entry.orgId, mustFillIn }, now)
    tieEntry(store, entry, enrollment)
    return { enrollId: enrollment.id }
  },

  getEnrollUpdate(sent, context) {
    const entry = ownEntry(context, sent)
    const student = studentOfEntry(context.store, entry)
    if (!student) return {}
    const stored = competitorProfile(student)
    const changes = Object.entries(entry.changes ?? {}) as [CompetitorField, string][]
    // Each change reads as old value, arrow, new value. An empty stored value appears as 未填写.
    return Object.fromEntries(
      changes.map(([field, value]) => [field, (stored[field] || '未填写') + changeArrow + value]),
    )
  },

  /** The changes that aren't sent back are dropped. */
  setEnrollUpdate({ orgId, enrollRecordId, ...accepted }, context) {
    const { store } = context
    const entry = ownEntry(context, { orgId, enrollRecordId })
    const student = studentOfEntry(store, entry)
    if (!student || !entry.changes) throw new Refused('暂无待确认的资料')
    // Accepted values override the stored profile, and fields not sent keep their old value.
    // School, grade and sex are taken out because the student record has other names for the first
    // two and stores sex as 1 or 0.
    const { sex, school: schoolName, grade: gradeName, ...same } = { ...competitorProfile(student), ...accepted }
    store.students.add({ ...student, ...same, schoolName, gradeName, sex: sex === '男' ? 1 : 0 })
    // Clears the accepted and the dropped changes together, so a second call is refused.
    store.matchEntries.add({ ...entry, changes: undefined })
    return { result: true }
  },

  writeoffCharge(sent, context) {
    const { store, now } = context
    const { orgId, enrollId, writeoffId, enrollChargeNum, trainChargeNum, classhourNum, validDate } = sent
    // The entry is found through the payment, not through an entry id from the sender.
    const entry = ownEntry(context, { orgId, enrollRecordId: store.matchEntries.where('paymentId', writeoffId)[0]?.id })
    const desk = deskOf(context, orgId)
    // The payment is read for the sum of both parts: 3000 for registration and 20000 for training
    // make 23000.
    const money = {
      cents: enrollChargeNum + trainChargeNum,
      date: dateToStr(now),
      payType: '',
      handmanId: sent.salesmenId,
    }
    // The online part is split off so that it can be attached to just one of the two bookings
    // below.
    const { online, ...paid } = readPayment(desk, orgId, money, { writeoffId, writeoffType: '比赛' })
    if (entry.enrollId && entry.enrollId !== enrollId) throw new Refused(confirmedAlready)
    const enrollment = competitor(store, entry, enrollId)
    const { name } = matchOf(store, entry.matchId)

    // The payment's own entry in the cash flow becomes the registration fee, unless there is none.
    if (trainChargeNum || classhourNum || validDate !== '无期限') {
      // Hours or an end date are enough for a charge, even with a training fee of 0. The online
      // part goes here only when there is no registration fee; with 3000 and 20000 it stays with
      // the 3000.
      sell(desk, {
        terms: trainingTerms(store, sent, `${name}培训费`),
        payment: { ...paid, cents: trainChargeNum, online: enrollChargeNum ? undefined : online },
        log: `按操作类型：核销比赛费用brp培训费：${yuanText(trainChargeNum)}brp课时数：${classhourNum}`,
      })
    }
    if (enrollChargeNum) {
      const purpose = { orgId, enrollId, type: '比赛', remarks: `${name} ${entry.category}` }
      bookIncome(desk, { ...paid, cents: enrollChargeNum, online }, purpose)
    }
    // An entry that already has a student was checked above to have this one, so only an open
    // entry needs tying.
    if (!entry.enrollId) tieEntry(store, entry, enrollment)
    return { result: true }
  },
} satisfies Actions<'match'>
