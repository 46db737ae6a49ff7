/** Sound requests to the paths that move money. A request made from a contract alone seldom gets as far as the books. */

import type { OrgTeacher } from '#service/records/index'
import { payOnline } from '#service/rules/fees/onlinePayments'
import { bookIncome } from '#service/rules/finance/cashFlow'
import { setIntent } from '#service/rules/recruitment/intents'
import { sellTrialCharge } from '#service/rules/recruitment/trialCharges'
import type { Store } from '#service/store'
import { creationTypes } from '@/records/trial'
import { newChargeForm } from '@/service/fees/chargeForm'
import { newChargeRequest, renewalRequest } from '@/service/fees/chargeRequests'
import { addDays, dateToStr } from '@/service/values/days'
import { aCharge, aClass, aClassHour, aCourse, aStudent } from '../schools/builders'

/** Adds a student with fees of every kind to the sample data; each request changes the cash flow, an exam fee or the orders. */
export function moneyRequests(store: Store, { id: operatorId, orgId, teacherId }: OrgTeacher, now: Date) {
  const today = dateToStr(now)
  // The rule functions called below take this context, so what they store carries the same time
  // and operator as the requests.
  const desk = { store, now, operatorId }
  const { id: enrollId, stuId } = aStudent(store, '钱多多')
  // The builder stores one parent with the student, so there is a payer to name in the refund, the
  // top-up and the amended charge.
  const [{ id: payerId }] = store.parents.where('enrollId', enrollId)
  const { id: courseId, spendId: priceStandardId } = aCourse(store)
  const { id: classId } = aClass(store, { courseId, mainTeachId: operatorId })
  // The lesson is tomorrow by the given time, so it still lies ahead when a request books a trial
  // in it.
  const { id: classhourId } = aClassHour(store, { classId, date: addDays(today, 1) })
  // Of the builder's price of 100,000 cents, 60,000 are paid. That leaves 400 yuan owing, enough
  // for the top-up of 200, and 600 yuan paid, enough for the refund of 200.
  const { id: chargeId } = aCharge(store, { enrollId, courseId, paidCents: 60_000 })
  const enrollCourseId = setIntent(store, enrollId, courseId).id

  // 50 yuan, used for both the other fee and the trial charge, which are booked directly so that
  // later requests have something to amend or cancel.
  const cash = { cents: 5000, date: today, payType: '现金' }
  const otherFee = bookIncome(desk, cash, { orgId, enrollId, type: '材料', remarks: '' })
  const terms = { orgId, enrollId, name: '体验课', hours: 2, endDate: '', remarks: '' }
  const trial = sellTrialCharge(desk, { ...terms, shares: [{ standardId: priceStandardId }] }, cash)
  // This pack, the expense, the match entry and the exam candidate come from the sample data. If
  // one is not there, building the requests throws instead of leaving one out.
  const trialPack = store.trialPacks.find((pack) => pack.orgId === orgId && pack.shares.length === 1)!
  const expense = store.cashFlow.where('orgId', orgId).find(({ type }) => type === '物业')!
  const child = { name: '钱多多', sex: 0, age: 6 } as const
  const parent = { name: '钱妈妈', role: '妈妈', phone: '13900000000', remarks: '' }
  const purchase = { orgId, child, parent, info: '', paySource: '收款码支付' } as const
  // A real online payment of 20,000 cents is stored, which is the 200 yuan named in the forms it
  // is combined with. The four requests that spread this object all refer to that one payment, and
  // the type has to be the source it was bought through.
  const writeoff = {
    writeoffId: payOnline(store, { cents: 20_000, payType: '微信', now }, purchase),
    writeoffType: purchase.paySource,
  }
  const entry = store.matchEntries.find(({ paymentId }) => store.onlinePayments.get(paymentId)?.state === '未核销')!
  // The write-off further down splits this sum into 50 yuan for training and the rest for
  // enrolment, so the two parts add up to the payment: 19,900 cents would give 149 and 50.
  const entryCents = store.cashFlow.get(store.onlinePayments.get(entry.paymentId)!.cashFlowId)!.cents
  // Somebody who has paid nothing yet, in a session that has passed approval; `!paidCents` accepts
  // zero as well as a missing value.
  const candidate = store.examCandidates.find(
    ({ sessionId, paidCents }) => !paidCents && store.examSessions.get(sessionId)!.state === '已通过',
  )!
  const [goods] = store.packs
  const { userId } = store.teachers.get(teacherId)!

  // Amounts and counts are strings, as typed into the form. The app's own form and request
  // functions turn them into bodies, so the enrolment and the renewal have the shape that the app
  // sends.
  const typed = { chargeName: '新费用', buyTimes: '20', originAmount: '2000', amount: '2000', payment: '200' }
  const form = newChargeForm({ ...typed, salesmenId: operatorId }, now)
  const payApply = { courseId, classList: [classId], chargeInfo: newChargeRequest(form, operatorId, priceStandardId) }
  const carry = { deductsOverflow: true, deductsOverdue: true, carriesRemaining: true }
  // The old charge has no overflow and no overdue lessons, so the two deductions are switched on
  // but have nothing to deduct.
  const renewal = renewalRequest(form, operatorId, { chargeId, overflowTimes: 0, overdueTimes: 0 }, carry)
  const counted = { chargeName: '新费用', chargeType: '按课时缴费', chargeSubType: '无期限' }
  // The nested spreads only group the fields by line; no key occurs twice, so their order does not
  // matter. Here 10 lessons cost 1000 yuan, of which 200 are paid.
  const plainCharge = {
    ...{ ...counted, startTime: null, endTime: null, totalTimes: 10, amount: '1000', payment: '200' },
    ...{ payUserName: '', remarks: '', stuName: '', priceStandardId },
  }
  const sold = { payType: '现金', salesmenId: operatorId, remarks: '' }
  const topUp = { ...sold, chargeId, enrollId, payerId, payment: '200', chargeDate: today }
  // The date is a number of milliseconds and stays one on the way, while the `Date` objects in
  // other bodies become ISO strings.
  const fee = { ...sold, orgId, enrollId, type: '材料', num: '200', date: now.getTime(), salesmen: '', medias: [] }
  const trialForm = {
    ...sold,
    salesmen: '',
    name: '体验课',
    price: '200',
    classhourNum: 2,
    chargeDate: now,
    chargeDateTxt: '',
  }
  // The id is that of the pack to buy; where the same form amends a sold trial, the id of the
  // trial charge takes its place. No lessons are chosen, so the list is empty.
  const chargeData = {
    ...trialForm,
    id: trialPack.id,
    validDateTxt: '',
    enrollId,
    classhourIds: [],
    type: creationTypes[0],
  }
  const intent = { courseId, stateInstruction: '', stateImgs: [] }
  // Serves two paths: with the intake of a new child, and for the existing student, where the ids
  // of the enrolment and of the intent stored above are added.
  const heldTrial = {
    ...intent,
    enrollStatus: '已试课',
    teachingTeacherId: operatorId,
    trailClassDate: today,
    payment: '60',
    payer: '',
  }
  // A different child from the student stored above, with another parent's phone number, since
  // this path takes in somebody new.
  const intake = {
    baseData: {
      patriarchInfo: {
        orgId,
        enrollTeacherId: operatorId,
        userName: '',
        userPhone: '13900000001',
        relationship: '妈妈',
      },
      studentInfo: { name: '钱少少', aliseName: '', sex: true, stuBirthday: '2018-1-1', headIco: '' },
    },
    ...{ age: null, birthday: null, patriarchInfo: null, studentInfo: null, isUpload: false },
  }
  // The empty `fenTanVal` stands for entries without a spread; the rent overrides it with 6 and
  // the unit 月.
  const byHand = {
    orgId,
    num: '200',
    date: now,
    handman: '',
    handmanId: operatorId,
    medias: [],
    payType: '现金',
    remarks: '',
    fenTanVal: '',
  }
  // Used for an income and an expense alike: the id, direction and type are added for each, and
  // the 50 yuan of the other fee would become 200.
  const amended = { ...byHand, dateText: today, enrollName: '', operateMan: '', operateDate: '' }
  const spent = { orgId, type: '水电', num: '200', date: now, handMan: '', handManId: operatorId, remarks: '' }

  // Each path has a list of bodies, one for each variant, such as with and without a write-off.
  // Their ids belong to this store, and several bodies name the same record: the expense is
  // amended by two paths and deleted by a third, so a request can depend on which ones were sent
  // before it.
  const requests: Record<string, object[]> = {
    '/newEnroll/newEntryStu': [
      { type: 1, enrollId, payApply },
      { type: 1, enrollId, payApply, ...writeoff },
      { type: 2, enrollId, payApply: { chargeId, chargeInfo: renewal } },
    ],
    '/charge/createfolcharge': [renewal],
    '/charge/createchargeunpaid': [topUp, { ...topUp, ...writeoff }],
    '/charge/updatechargerefundcard': [
      { type: '退学', chargeId, refundMoney: '200', refundMoneyUserId: payerId, operatorId, remarks: '' },
    ],
    '/charge/modifyCharge': [
      {
        ...{ ...counted, ...sold, chargeId, operatorId, payerId, payerName: '', startTime: '', endTime: '' },
        ...{ buyTimes: 10, giveTimes: 0, remainNum: 10, overdueTimes: 0, overflowTime: 0, leaveTimes: '-1' },
        ...{ originAmount: '1000', discount: '', chargeNum: '1000', realChargeNum: '800', chargeDate: now },
        ...{ isRenewalFeeWarning: true, newRemark: '', medias: [], classList: [] },
      },
    ],
    '/charge/removeCharge': [{ orgId, chargeId }],
    '/charge/createchargewithdifferentchargetype': [{ ...plainCharge, enrollId, stuId }],
    '/enroll/entryStu': [
      {
        ...intake,
        dealDoneData: { ...intent, enrollStatus: '已入学', classIdList: [classId] },
        spendData: plainCharge,
      },
      { ...intake, haveTryClassData: heldTrial },
    ],
    '/newEnroll/stuPayOtherSpend': [fee, { ...fee, ...writeoff }],
    '/charge/deleteOtherChargeHistory': [{ otherChargeId: otherFee.id }],
    '/chargeTryClsh/addTryCourseCharge': [
      { orgId, chargeData },
      { orgId, chargeData, ...writeoff },
    ],
    '/chargeTryClsh/setTryChargeInfo': [
      {
        ...{ ...trialForm, id: trial.id, orgId, validTimeTxt: '' },
        ...{ isCombo: false, isUnlimited: true, orderCourseNum: 0, pricestandardList: [] },
      },
    ],
    '/chargeTryClsh/offTryCharge': [{ orgId, enrollId, tryCourseChargeId: trial.id }],
    '/enrollaudition/newEnrollAudition': [{ orgId, enrollId, classhourIds: [classhourId], payment: '60' }],
    '/enrollcoursetrace/enteringenrollcoursetracetrycharge': [{ ...heldTrial, enrollId, enrollCourseId }],
    '/match/writeoffCharge': [
      {
        ...{ orgId, enrollId: entry.enrollId, writeoffId: entry.paymentId, salesmen: '', pricestandardName: '' },
        ...{ enrollChargeNum: entryCents / 100 - 50, trainChargeNum: 50, classhourNum: 1, validDate: '无期限' },
        pricestandardId: priceStandardId,
      },
    ],
    '/paymentEnroll/addLiuShui': [
      { ...byHand, inOut: '流入', type: '材料', enrollId, fenTanDanWei: '月' },
      { ...byHand, inOut: '流出', type: '房租', fenTanVal: 6, fenTanDanWei: '月' },
    ],
    '/paymentEnroll/updateLiuShui': [
      { ...amended, id: otherFee.id, inOut: '流入', type: '材料', enrollId },
      { ...amended, id: expense.id, inOut: '流出', type: '物业' },
    ],
    '/paymentEnroll/deleteLiuShui': [{ orgId, id: expense.id, feeType: '物业', type: '流出' }],
    '/admin/addZhiChu': [spent],
    '/admin/updateZhiChu': [{ ...spent, id: expense.id }],
    '/kaoJi/chargeStu': [{ id: candidate.id, fee: candidate.feeCents / 100 }],
    '/payment/createYEEPAY': [
      { orgId, userId, goodsId: goods.id, channel: 'WECHAT', amount: goods.cents / 100, num: 1 },
    ],
  }
  // As they are on their way, so that a day can be spoilt like any other text.
  return JSON.parse(JSON.stringify(requests)) as typeof requests
}
