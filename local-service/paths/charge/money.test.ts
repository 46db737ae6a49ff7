/*
 * Tests the money side of charges through the service's own request paths: selling, topping up,
 * renewing, refunding, correcting, cancelling and paying online. Each test calls school, which
 * builds a fresh service with one student, one class and one paid charge, and returns helpers that
 * send requests or read results. Outcomes are read from the student's cards, from the cash flow,
 * or from a dump of the stored tables. The service sits in a module variable, so that the check
 * after each test and the simulated parents' payments reach the one that school made last.
 */
import { afterEach, describe, expect, test } from 'vitest'
import { type ChargeForm, newChargeForm } from '@/service/fees/chargeForm'
import { type Carry, newChargeRequest, renewalRequest } from '@/service/fees/chargeRequests'
import { aCharge, aClass, aClassHour, aClassStudent, aCourse, aMark, aStudent } from '../../../test/schools/builders'
import { askAs } from '../../../test/service/askAs'
import { markWrittenOff, payCode, payCourse, payRenewal, payTopUp } from '../../outside/payingParents'
import type { Charge } from '../../records'
import { studentTabs } from '../../rows/studentTabs'
import { statesOf } from '../../rules/fees/chargeStates'
import { entriesOf, marked } from '../../rules/fees/ledger'
import { sumOf } from '../../rules/finance/cashFlow'
import { seedPeople } from '../../seed/people'
import { Service } from '../../service'
import { Table } from '../../store'

const now = new Date('2026/09/20 10:00')
const today = '2026/09/20'
const all: Carry = { deductsOverflow: true, deductsOverdue: true, carriesRemaining: true }
const none: Carry = { deductsOverflow: false, deductsOverdue: false, carriesRemaining: false }

let service: Service
// A test that gets the replies it expects still fails if the service recorded a fault along the
// way.
afterEach(() => expect(service.faults).toEqual([]))

/** A student in a class, with 10 hours for 1000 unless told otherwise, who attended on the first days of the month. */
function school(given: Parameters<typeof aCharge>[1] = {}, lessons = 0) {
  // The clock is fixed, so states that depend on the date come out the same on any day the tests
  // run.
  service = new Service({ seed: seedPeople, now: () => now })
  const { store } = service
  const [member] = store.orgTeachers
  const { id: enrollId, orgId, stuId } = aStudent(store, '小红')
  const { id: courseId, spendId } = aCourse(store)
  const { id: classId } = aClass(store, { courseId })
  const { id: chargeId } = aCharge(store, { enrollId, courseId, ...given })
  aClassStudent(store, { classId, enrollId, chargeId })
  // Lesson n falls on day n of September, one mark each against the opening charge. Up to 19
  // lessons lie before today, the 20th.
  const marks = Array.from({ length: lessons }, (_, index) => {
    const hour = aClassHour(store, { classId, date: `2026/09/${String(index + 1).padStart(2, '0')}` })
    return aMark(store, { classhourId: hour.id, enrollId, chargeId })
  })
  const ask = askAs(service, '13800000001')
  const form = (typed: Partial<ChargeForm>) =>
    newChargeForm(
      {
        chargeName: '新费用',
        buyTimes: '20',
        originAmount: '2000',
        amount: '2000',
        payment: '2000',
        salesmenId: member.id,
        ...typed,
      },
      now,
    )
  const tabs = () => studentTabs(store, enrollId, member, today)
  // The request claims one hour over count and one over the period whatever the lessons were. The
  // renewal tests expect the real numbers, such as two hours after 12 lessons, so the service has
  // to count for itself.
  const renewal = (carry = all, typed = {}) =>
    renewalRequest(form(typed), member.id, { chargeId, overflowTimes: 1, overdueTimes: 1 }, carry)
  return {
    ...{ store, ask, orgId, enrollId, stuId, courseId, classId, chargeId, marks, tabs, renewal },
    cards: () => tabs().card!.cardList,
    // Leaves out the first entry, which is the payment of the opening charge, so that tests list
    // only what their own requests have booked.
    cash: () => [...store.cashFlow].slice(1).map(({ type, cents }) => `${type} ${cents / 100}`),
    // Unlike cash, this counts the opening payment too, which is by 微信. A method whose entries
    // cancel out stays in the result with 0.
    byMethod() {
      const yuan: Record<string, number> = {}
      for (const { payType, cents } of store.cashFlow) yuan[payType] = (yuan[payType] ?? 0) + cents / 100
      return yuan
    },
    /** Everything that is stored. */
    books: () => JSON.stringify(Object.values(store).flatMap((table) => (table instanceof Table ? [...table] : []))),
    // By default the new charge is for the class the student already attends. The third argument
    // replaces the class list, and the second adds fields beside the payment, such as those of a
    // write-off.
    enrol: (typed: Partial<ChargeForm> = {}, more = {}, classList = [classId]) =>
      ask('/newEnroll/newEntryStu', {
        type: 1,
        enrollId,
        payApply: { courseId, chargeId: '', classList, chargeInfo: newChargeRequest(form(typed), member.id, spendId) },
        ...more,
      }),
    renew: (carry = all) => ask('/charge/createfolcharge', renewal(carry)),
    topUp: (payment: string, more = {}) =>
      ask('/charge/createchargeunpaid', {
        chargeId,
        payment,
        chargeDate: today,
        payType: '现金',
        remarks: '',
        ...more,
      }),
    refund: (refundMoney: string, id = chargeId) =>
      ask('/charge/updatechargerefundcard', {
        type: '退学',
        chargeId: id,
        refundMoney,
        operatorId: member.id,
        remarks: '',
      }),
    async modify(changes: object) {
      // A correction sends the whole form. The present values are therefore loaded first and sent
      // back, so that only the given changes differ.
      const { chargeInfo: info } = await ask('/charge/newEnrollGetChargeDetailInfo', { chargeId })
      const kept =
        'chargeName chargeType chargeSubType startTime endTime buyTimes giveTimes originAmount derateAmount discount chargeNum realChargeNum leaveTimes payType isRenewalFeeWarning newRemark medias overdueTimes'
      // Later spreads win, so changes must stay last to override both the copied fields and the
      // fixed ones.
      return ask('/charge/modifyCharge', {
        ...Object.fromEntries(kept.split(' ').map((field) => [field, info[field]])),
        ...{
          chargeId,
          remainNum: info.totalNum,
          chargeDate: new Date(info.chargeDate),
          classList: [],
          overflowTime: 0,
        },
        ...{ payerId: info.payerList[0].enrollFmId, payerName: '', operatorId: member.id, remarks: '修改', ...changes },
      })
    },
    /** A parent pays by a new code; gives what a request carries to write that off. */
    async paidByCode(money: string, code = {}) {
      // The code must exist before it can be paid. The payment just made is the last one stored,
      // and its id is what a write-off refers to.
      await ask('/receiveCode/createPayCode', { orgId, money, ...code })
      payCode(service, { name: '<b>小明</b>' })
      return { writeoffId: [...store.onlinePayments].at(-1)!.id, writeoffType: '收款码支付' }
    },
    // The start is 10:00 and the end is midnight at the beginning of the same day, so the range
    // holds something only if the service reads both as whole days.
    payments: (more = {}) =>
      ask('/receiveCode/getOnlinePayList', {
        orgId,
        startDate: now,
        endDate: new Date(today),
        search: '',
        page: 1,
        num: 50,
        paySource: '',
        writeoffState: '',
        ...more,
      }),
  }
}
type School = ReturnType<typeof school>

// The rows sit on either side of each limit. With 10 hours, 6 lessons leave 4 and give no warning,
// while 7 leave 3 and do. One cent short of 1000 is already underpaid. A charge that ends today
// still runs, and one that ended yesterday does not. Four earlier hours and 6 lessons use up all
// 10; an 11th lesson is debt. A charge by time ignores the count, so 15 lessons are fine, but a
// third lesson on the 3rd is debt when the period ended on the 2nd.
test.each<[Parameters<typeof aCharge>[1], number, string]>([
  [{}, 6, '全额缴费'],
  [{ paidCents: 99_999 }, 0, '缴费不足'],
  [{}, 7, '即将到期 全额缴费'],
  [{ endDate: today }, 0, '即将到期 全额缴费'],
  [{ endDate: '2026/09/19' }, 0, '已经结束 全额缴费'],
  [{ historyHours: 4 }, 6, '已经结束 全额缴费'],
  [{ paidCents: 0 }, 11, '已经欠费 缴费不足'],
  [{ type: '按时间缴费', endDate: '2026/09/02' }, 3, '已经欠费 全额缴费'],
  [{ type: '按时间缴费', endDate: '2026/12/31' }, 15, '全额缴费'],
])('the states of %o after %i lessons', (given, lessons, expected) => {
  const { store, enrollId } = school(given, lessons)
  expect(statesOf(store, enrollId, today)[0].states.join(' ')).toBe(expected)
})

// The price is 1000.30 and the deposit 600.10, which leaves 400.20. The 10 bought and 2 given
// hours all come with the deposit, so the top-up adds money and 0 hours. Materials are booked as
// an entry of their own and stay out of the amount paid.
test('a deposit and its top-ups make one entry each, to the cent', async () => {
  const { ask, enrol, topUp, cards, cash, tabs } = school()
  await enrol({ buyTimes: '10', giveTimes: '2', amount: '1000.30', payment: '600.10', materialCharge: '50' })
  const [{ chargeId, ...card }] = cards()
  expect(card).toMatchObject({ remainTimes: 12, payStatus: '缴费不足' })
  expect(tabs().classBasicInfo).toMatchObject([{ chargeId }])
  // One cent above the open 400.20 is refused, while the exact amount closes the debt.
  expect((await topUp('400.21', { chargeId })).errorMsg).toBe('补缴金额应小于应补余额！')
  await topUp('400.2', { chargeId })
  const detail = await ask('/charge/newEnrollGetChargeDetailInfo', { chargeId })
  expect(detail.chargeInfo).toMatchObject({
    realChargeNum: '1000.30',
    materialCharge: '50.00',
    payType: '现金',
    payStatus: '全额缴费',
  })
  expect(detail.card.chargeLogInfoList).toMatchObject([
    { amount: '400.20', times: 0 },
    { amount: '600.10', times: 12 },
  ])
  expect(cash()).toEqual(['线下课程 600.1', '材料 50', '线下课程 400.2'])
})

// Each row breaks one rule and names words of the refusal it must meet, so that a request turned
// down for some other reason does not pass. The code paid beforehand is for 500, which is why most
// write-offs ask for exactly that sum and fail on something else.
test.each<[string, (school: School, writeoff: object) => Promise<{ errorMsg?: string }>, string]>([
  ['a class that is gone', (s, writeoff) => s.enrol({ payment: '500' }, writeoff, [s.classId, 1]), '班级'],
  ['a write-off above the price', (s, writeoff) => s.enrol({ amount: '400', payment: '500' }, writeoff), '不得大于'],
  ['a write-off of another amount', (s, writeoff) => s.enrol({ payment: '499' }, writeoff), '不一致'],
  [
    'a write-off of another source',
    (s, writeoff) => s.enrol({ payment: '500' }, { ...writeoff, writeoffType: '团购' }),
    '不存在',
  ],
  ['a write-off above what is owed', (s, writeoff) => s.topUp('500', writeoff), '应补余额'],
  ['a day that is archived', (s) => s.enrol({ chargeDate: '2026/08/31' }), '入账日期'],
  ['a stranger as payer', (s) => s.enrol({ payEnrollFmId: 1 }), '缴费人'],
  ['a refund above what was paid', (s) => s.refund('1000.01'), '实际缴纳金额'],
  ['more paid than is due', (s) => s.modify({ realChargeNum: '1000.01' }), '不得大于'],
  ['a correction on an archived day', (s) => s.modify({ realChargeNum: '900', chargeName: '另' }), '入账日期'],
  [
    'cancelling what was used',
    (s) => s.ask('/charge/removeCharge', { chargeId: s.chargeId, orgId: s.orgId }),
    '消课记录',
  ],
  ['voiding what still runs', (s) => s.ask('/charge/invalidCharge', { chargeId: s.chargeId }), '已经结束'],
  ['a teacher without the right', (s) => askAs(service, '13800000003')('/charge/createfolcharge', s.renewal()), '权限'],
])('refused, and nothing is stored: %s', async (_, request, words) => {
  // One lesson is attended because the row on cancelling needs a charge that has been used.
  const given = school({}, 1)
  const writeoff = await given.paidByCode('500')
  // Paying by code stores a payment itself, so the snapshot is taken after it. Comparing the whole
  // dump also catches a request that writes something before it is refused.
  const before = given.books()
  expect((await request(given, writeoff)).errorMsg).toContain(words)
  expect(given.books()).toBe(before)
})

test('a student whose only payment is cancelled is a lead again', async () => {
  const { store, ask, enrol, cards, enrollId, orgId } = school()
  await enrol()
  // The newest card comes first. The first round thus cancels the new charge and the student stays
  // enrolled through the opening one; the second round cancels that, and he becomes a lead.
  for (const state of ['在读', '潜在']) {
    await ask('/charge/removeCharge', { orgId, chargeId: cards()[0].chargeId })
    expect(store.enrollments.get(enrollId)!.state).toBe(state)
  }
})

describe('a renewal', () => {
  // The renewal buys 20 hours. After 5 of 10 lessons, 5 hours carry over and make 25. After 12
  // lessons the 2 over count are deducted, which leaves 18 with 2 shown as finished. With a period
  // ending on the 3rd, 3 lessons fall inside it, so 7 hours carry over and the 2 later lessons are
  // deducted: 20 + 7 - 2 = 25. Without carrying, both charges keep their own numbers.
  test.each<[string, Partial<Charge>, number, Carry, object, object]>([
    [
      'carries over',
      {},
      5,
      all,
      { remainTimes: 25, addTimes: 5 },
      { remainTimes: 0, remainType: '已结转', isInvalid: true },
    ],
    ['leaves the hours', {}, 5, none, { remainTimes: 20 }, { remainTimes: 5, isInvalid: false }],
    ['deducts over-count', {}, 12, all, { remainTimes: 18, finishTimes: 2 }, { overFlow: 0, isInvalid: true }],
    [
      'leaves over-count',
      {},
      12,
      none,
      { remainTimes: 20 },
      { overFlow: 2, chargeStatus: '已经欠费', isInvalid: false },
    ],
    ['deducts over-period', { endDate: '2026/09/03' }, 5, all, { remainTimes: 25, addTimes: 7 }, { overDue: 0 }],
  ])('%s', async (_, given, lessons, carry, renewed, former) => {
    const { renew, cards, cash } = school(given, lessons)
    await renew(carry)
    // The second attempt must change nothing: there are still two cards and a single payment of
    // 2000. What is carried over moves no cash.
    expect((await renew(carry)).errorMsg).toContain('已续费')
    expect(cards()).toMatchObject([renewed, former])
    expect(cash()).toEqual(['线下课程 2000'])
  })

  test('takes over the class, and follows a mark that is corrected later', async () => {
    const { store, renew, cards, classId, enrollId, chargeId, marks } = school({}, 5)
    const hour = aClassHour(store, { classId, date: today })
    // This lesson is still unprocessed when the renewal is made, so it uses no hour yet and 5
    // hours carry over.
    aMark(store, { classhourId: hour.id, enrollId, chargeId, state: '未处理', hours: 0 })
    await renew()
    // Once attended, the lesson counts against the renewal and not the former charge: 20 + 5 - 1 =
    // 24.
    store.studentAttendance.add(marked(store, entriesOf(store, hour)[0], '出勤', 1))
    expect(cards()).toMatchObject([{ remainTimes: 24, finishTimes: 1 }, { remainTimes: 0 }])
    // Turning an old lesson into leave frees an hour of the former charge. It passes on to the
    // renewal, which rises to 25, while the former charge stays at 0.
    store.studentAttendance.add(marked(store, marks[0], '请假', 1))
    expect(cards()).toMatchObject([{ remainTimes: 25 }, { remainTimes: 0 }])
  })

  test('that is cancelled gives everything back', async () => {
    const { store, ask, orgId, renew, tabs } = school({}, 5)
    const before = tabs()
    await ask('/charge/removeCharge', { orgId, chargeId: (await renew()).chargeId })
    // The comparison covers the whole student page, so hours, states and the class link must all
    // return to what they were. The cash flow then sums to the opening 1000 alone, counted in
    // cents.
    expect(tabs()).toEqual(before)
    expect(sumOf([...store.cashFlow])).toBe(100_000)
  })

  // The 2000 paid and the 400 carried over make 2400, the most that can be refunded. One cent more
  // is refused, and after the refund even 1 is. The former charge cannot be refunded either,
  // because it has been renewed, so the carried money goes out only once.
  test('is refunded once, with no more than was paid and carried over', async () => {
    const { ask, renew, refund, cash, tabs, enrollId, courseId, orgId } = school({ priceCents: 90_000 }, 5)
    const { chargeId } = await renew()
    const loaded = await ask('/charge/getChargeInfo', { chargeId, type: 4 })
    expect(loaded).toMatchObject({ addAmount: '400.00', remainChargeNum: '2400.00' })
    expect((await refund('2400.01', chargeId)).errorMsg).toBe('退费金额不得大于实缴金额+结转金额')
    expect(await refund('2400', chargeId)).toBe(true)
    expect((await refund('1', chargeId)).errorMsg).toContain('已退费')
    expect((await refund('1')).errorMsg).toContain('已续费')
    expect(cash()).toEqual(['线下课程 2000', '退费 -2400'])
    expect(tabs().classBasicInfo).toEqual([])
    expect(await ask('/enroll/getStuCharge', { orgId, enrollId, courseId })).toEqual({})
    const { chargeBrowse } = await ask('/charge/getchargebrowsebyenrollid', { enrollId })
    expect(chargeBrowse.cardList.map(({ paidState }: { paidState: string }) => paidState)).toEqual([
      '已退费',
      '全额缴费',
    ])
  })
})

// Of 1200 due, 1000 was paid, so the former charge still owes 200 and stays open. Its unused 500
// moves to the renewal, and nothing is offered for carrying over a second time. Of the 1000 paid,
// the other 500 is the limit for a refund of the former charge.
test('what a renewal has taken over is not offered again, where the former charge stays open for its debt', async () => {
  const { ask, renew, refund, chargeId } = school({ priceCents: 120_000, paidCents: 100_000 }, 5)
  const offered = async () => (await ask('/charge/getChargeInfo', { chargeId, type: 4 })).remainChargeNum
  expect(await offered()).toBe('500.00')
  await renew()
  expect(await offered()).toBe('0.00')
  expect((await refund('500.01')).errorMsg).toContain('已结转至续费')
  expect(await refund('500')).toBe(true)
})

// Three lessons are used, so 12 bought and 2 given hours leave 11 of 14. Lowering the payment from
// 1000 to 900 books only the difference of -100. Changing the method takes out the full sum and
// books it again under the new method. Changes to hours or to the period book nothing.
test.each<[object, object, string[]]>([
  [{ remainNum: 14, buyTimes: 12, giveTimes: 2 }, { totalNum: 14, remainNum: 11, endTime: '2027/01/01' }, []],
  [{ realChargeNum: '900', chargeDate: now }, { realChargeNum: '900.00', payStatus: '缴费不足' }, ['线下课程 -100']],
  [
    { payType: '现金', chargeDate: now },
    { realChargeNum: '1000.00', payType: '现金', chargeDate: today },
    ['线下课程 -1000', '线下课程 1000'],
  ],
  [{ chargeSubType: '无期限' }, { endTime: '' }, []],
])('a modification of %o', async (changes, expected, booked) => {
  const { ask, modify, chargeId, cash } = school({ endDate: '2027/01/01' }, 3)
  expect(await modify(changes)).toBe(true)
  expect(await ask('/charge/getChargeInfo', { chargeId, type: 3 })).toMatchObject(expected)
  expect(cash()).toEqual(booked)
})

// The opening 1000 is by 微信. A method change must move what is paid after the corrections so far,
// 800 or 900, and leave exactly 0 behind on each earlier method. Moving the original 1000 instead
// would leave a method below zero.
test.each<[string, object[], object]>([
  ['after a correction', [{ realChargeNum: '800' }, { payType: '刷卡' }], { 微信: 0, 刷卡: 800 }],
  ['with a correction', [{ realChargeNum: '800', payType: '刷卡' }], { 微信: 0, 刷卡: 800 }],
  [
    'twice, between corrections',
    [{ realChargeNum: '800' }, { realChargeNum: '900', payType: '刷卡' }, { payType: '现金' }],
    { 微信: 0, 刷卡: 0, 现金: 900 },
  ],
])('a changed method takes the whole payment along: %s', async (_, edits, expected) => {
  const { modify, byMethod } = school()
  // The edits build on each other, since each loads the values that the one before has left. They
  // are dated today, because a correction on the archived day of the opening payment is refused.
  for (const changes of edits) expect(await modify({ ...changes, chargeDate: now })).toBe(true)
  expect(byMethod()).toEqual(expected)
})

// The student paid 800 by 微信 and then 200 in cash. At 950 only the top-up changes method: its 200
// in cash becomes 150 by card. At 700 the cut of 300 is more than the top-up, so the earlier
// payment moves as well and the whole 700 stands under the card.
test.each([
  ['950', { 微信: 800, 现金: 0, 刷卡: 150 }],
  ['700', { 微信: 0, 现金: 0, 刷卡: 700 }],
])('after a top-up, a changed method with %s paid leaves no method in the red', async (realChargeNum, expected) => {
  const { modify, topUp, byMethod } = school({ paidCents: 80_000 })
  await topUp('200')
  await modify({ realChargeNum, payType: '刷卡' })
  expect(byMethod()).toEqual(expected)
})

test('an earlier lesson asks for a renewal only while there is none', async () => {
  // Three lessons use up the 3 hours bought, so even the first lesson asks for a renewal until one
  // exists.
  const { ask, renew, marks } = school({ buyHours: 3 }, 3)
  const { classhourId } = marks[0]
  const asksForRenewal = async () =>
    (await ask('/jiaowu/getClasshourAttendance', { classhourId })).stuList[0].lastClassHour
  expect(await asksForRenewal()).toBe(true)
  await renew()
  expect(await asksForRenewal()).toBe(false)
})

describe('an online payment', () => {
  // The second argument takes either the fields of a write-off, which settle the fee with an
  // online payment, or nothing for a fee paid in cash.
  const otherFee = ({ ask, orgId, enrollId }: School, more: object) =>
    ask('/newEnroll/stuPayOtherSpend', {
      orgId,
      enrollId,
      type: '材料',
      num: '500',
      payType: '现金',
      remarks: '',
      date: now.getTime(),
      salesmen: '',
      medias: [],
      ...more,
    })

  // Nothing is paid on the opening charge, so it has room for the top-up of 500. Each row spends
  // the same kind of code payment on another purpose.
  test.each<[string, (school: School, writeoff: object) => Promise<{ errorMsg?: string }>, string]>([
    ['a new charge', (s, writeoff) => s.enrol({ payment: '500' }, writeoff), '线下课程'],
    ['a top-up', (s, writeoff) => s.topUp('500', writeoff), '线下课程'],
    ['an other fee', otherFee, '材料'],
    [
      'a renewal',
      ({ ask, enrollId, chargeId, renewal }, writeoff) =>
        ask('/newEnroll/newEntryStu', {
          type: 2,
          enrollId,
          payApply: { chargeId, chargeInfo: renewal(all, { payment: '500' }) },
          ...writeoff,
        }),
      '线下课程',
    ],
  ])('is written off once as %s, without a second entry', async (_, writeOff, type) => {
    const given = school({ paidCents: 0 })
    const writeoff = await given.paidByCode('500')
    expect(given.cash()).toEqual(['未核销学费 500'])
    expect((await writeOff(given, writeoff)).errorMsg).toBeUndefined()
    expect((await writeOff(given, writeoff)).errorMsg).toContain('已核销')
    // The entry made when the parent paid changes its type instead of getting a second one beside
    // it, so the 500 counts once.
    expect(given.cash()).toEqual([`${type} 500`])
    // The list shows the student's name after the write-off, not the name the payer gave.
    expect((await given.payments()).payCodeList[0].listData).toMatchObject([
      { writeoffState: '手动核销', name: '小红' },
    ])
  })

  test('for a top-up or an other fee is written off by the service, and a renewal waits', async () => {
    const { ask, chargeId, enrollId, paidByCode, payments, cards, tabs } = school({ paidCents: 60_000 })
    // The charge owes 400, so one cent more is refused before anything is paid.
    expect(() => payTopUp(service, { chargeId, yuan: 400.01 })).toThrow('应补余额')
    payTopUp(service, { chargeId, yuan: 400 })
    await paidByCode('150', { liuShuiType: '活动', enrollId })
    // The code has been paid already and serves no second payment.
    expect(() => payCode(service, {})).toThrow('已失效')
    payRenewal(service, { chargeId, yuan: 2000 })
    expect(cards()).toMatchObject([{ isEnoughPay: true, canDeleted: false }])
    expect(tabs().card!.otherPriceList).toMatchObject([{ type: '活动', price: '150.00' }])
    // Only the top-up and the other fee are settled by the service. The renewal's 2000 stays open,
    // no new charge appears for it, and the form for a renewal gets it offered.
    expect((await payments({ writeoffState: '系统核销' })).totalNum).toBe(2)
    expect(await ask('/charge/fmIsCharge', { chargeId, enrollId })).toMatchObject({
      getOnlinePayInfoDetail: { money: '2000.00' },
    })
  })

  test('is listed by whole days, with the total of its day on every page', async () => {
    const { store, classId, payments, cash } = school()
    // The newest comes first, so with two on a page the second page holds only the oldest, 0.10.
    // Its day total is still the 100.30 of all three payments.
    for (const yuan of [0.1, 0.2, 100]) payCourse(service, { classId, yuan })
    expect(await payments({ num: 2, page: 2 })).toMatchObject({
      totalNum: 3,
      payCodeList: [{ day: today, total: '100.30', listData: [{ money: '0.10' }] }],
    })
    expect((await payments({ search: '139' })).totalNum).toBe(0)
    markWrittenOff(service, [...store.onlinePayments][2])
    // Leaves out the two other payments. Marking the third as written off renames its entry and
    // books the same sum against it, which takes it to 0.
    expect(cash().slice(2)).toEqual(['标记核销学费 100', '标记核销学费 -100'])
  })

  test('unlike an other fee paid in cash, is never deleted', async () => {
    const given = school()
    await otherFee(given, await given.paidByCode('500'))
    await otherFee(given, {})
    // The cash fee was added last and therefore leads the list.
    const [inCash, online] = given.tabs().card!.otherPriceList
    const remove = (otherChargeId: unknown) => given.ask('/charge/deleteOtherChargeHistory', { otherChargeId })
    const replies = [await remove(online.id), await remove(inCash.id), await remove(inCash.id)]
    // A refusal has no result. The online fee is refused, the cash fee goes once, and a repeat is
    // refused. The deletion books -500 and keeps the original entry.
    expect(replies.map(({ result }) => result)).toEqual([undefined, true, undefined])
    expect(given.cash()).toEqual(['材料 500', '材料 500', '材料 -500'])
  })
})

test('a student is registered once, by either id of the teacher', async () => {
  const { store, ask, orgId } = school()
  const [member] = store.orgTeachers
  const check = async (stuName: string, phone: number) =>
    (await ask('/enroll/checkEntryStu', { orgId, stuName, phone })).entryStu
  // The second argument may be the teacher's own id or the id of his place in the organisation.
  // Both must be stored as the latter, as the check on followTeacherId shows.
  const register = (name: string, enrollTeacherId: number) => {
    const mustFillIn = { name, relationship: '妈妈', sex: true, userPhone: 13600000001, age: 6 }
    return ask('/newEnroll/newEntryStu', {
      stuInfo: { orgId, enrollTeacherId, mustFillIn, chooseFillIn: { stuBirthday: '2020/1/5' } },
    })
  }
  // The reply depends on what matches: 0 for nothing, 1 for the phone alone, 2 for the name alone,
  // and 3 for both. Only 3 stands for the same student, whose second registration is refused.
  expect(await check('小明', 13600000001)).toEqual({ type: 0 })
  const added = [await register('小明', member.teacherId), await register('小亮', member.id)]
  expect(added.map(({ enrollId }) => store.enrollments.get(enrollId)!.followTeacherId)).toEqual([member.id, member.id])
  expect((await register('小明', member.id)).errorMsg).toContain('请勿重复登记')
  expect(await check('小明', 13600000001)).toEqual({ type: 3, enrollState: '待跟进' })
  expect(await check('小花', 13600000001)).toEqual({ type: 1, stus: ['小明', '小亮'] })
  expect(await check('小明', 13600000002)).toEqual({
    type: 2,
    sameStuNames: [{ stuSex: '男', stuAge: 6, phone: '13600000001' }],
  })
})

// The two lessons stay with the former class and the first charge, which keeps 8 of its 10 hours.
// The second charge is linked only after the move and still has all 10.
test('a student moves to another class and another charge, and what he attended stays', async () => {
  const { store, ask, stuId, enrollId, courseId, classId, chargeId, tabs, cards } = school({}, 2)
  const other = aClass(store, { courseId }).id
  const second = aCharge(store, { enrollId, courseId, name: '美术 A-2' }).id
  const move = (changeAfterChargeId: number) =>
    ask('/chargeclasses/changeclasses', {
      stuId,
      changeBeforeClassId: classId,
      changeAfterclassIdList: [other],
      changeAfterChargeId,
    })
  // This charge was not made for the student, so the move is refused and he remains in his class
  // for the next attempt.
  expect((await move(aCharge(store).id)).errorMsg).toContain('费用')
  await move(chargeId)
  await ask('/enroll/changeClassCharge', { classId: other, enrollId, chargeId: second })
  const { classBasicInfo, classHistoryBasicInfo } = tabs()
  expect(classBasicInfo).toMatchObject([{ classesId: other, chargeId: second }])
  expect(classBasicInfo[0].chargeName.split(/[- ]/)).toHaveLength(3)
  expect(classHistoryBasicInfo).toMatchObject([{ classesId: classId }])
  expect(cards()).toMatchObject([{ remainTimes: 10 }, { remainTimes: 8 }])
})
