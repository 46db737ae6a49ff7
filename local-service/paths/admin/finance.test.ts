/*
 * Runs the finance actions against a freshly seeded service: lists, corrections, deletions, rights
 * and the worth of lessons. Requests go in by path and phone number, so the rights of the
 * headmaster, teacher and recruiter are put to the test as well. The expected figures take
 * December 2026 as the open month and the months before it as closed. Entries share the remark 样例,
 * which the list helper searches for to keep seeded entries out of the sums.
 */
import { expect, test } from 'vitest'
import { platform } from '@/records/cashFlow'
import { aCharge, aClass, aClassHour, aMark, aStudent } from '../../../test/schools/builders'
import { askAs } from '../../../test/service/askAs'
import type { CashFlowEntry } from '../../records'
import { seed } from '../../seed/index'
import { Service } from '../../service'

const [headmaster, teacher, recruiter] = ['13800000001', '13800000003', '13800000004']
const period = (first: string, last: string) => ({ startDate: new Date(first), endDate: new Date(last) })

function setUp() {
  const service = new Service({ seed })
  const { store } = service
  const [{ id: orgId }] = store.orgs
  // The round trip through JSON turns dates into text and drops undefined fields, so the actions
  // get what a real request would carry.
  const ask = (path: string, params: object, phone = headmaster) =>
    askAs(service, phone)(path, JSON.parse(JSON.stringify({ orgId, ...params })))
  const anEntry = (given: Partial<CashFlowEntry>) =>
    store.cashFlow.add({
      ...{ orgId, inOut: '流入', type: '活动', cents: 5_000, date: '2026/12/10', payType: '现金' },
      ...{ remarks: '样例', madeAt: 0, ...given },
    })
  // Acts like the edit form: it loads the details, lays the changes over them and sends everything
  // back. Loading is done as the headmaster whatever the phone, so a refusal comes from the update
  // itself. The amount is sent without its sign, and an entry with no months sends an empty
  // fenTanVal.
  async function update({ id, inOut, type }: CashFlowEntry, changes: object, phone = headmaster) {
    const { num, date, fenTanVal = '', ...record } = await ask('/admin/getLiuShuiDetails', { id, inOut, type })
    const sent = { ...record, id, fenTanVal, medias: [], num: Math.abs(num), date: new Date(date) }
    return ask('/paymentEnroll/updateLiuShui', { ...sent, dateText: '2026/12/10', ...changes }, phone)
  }
  const list = (more = {}, phone = headmaster) => {
    const sought = { ...period('2026/01/01', '2027/12/31'), search: '样例', typeList: [], page: 1, num: 50 }
    return ask('/admin/getLiuShuiInfo', { ...sought, ...more }, phone)
  }
  // One figure a month, newest month first.
  const expenses = async () => (await list()).liuShui.map(({ monthExpend }: { monthExpend: string }) => monthExpend)
  return { store, ask, anEntry, update, list, expenses }
}

test('an apportioned expense is spread to the cent, and its correction leaves closed months alone', async () => {
  const { anEntry, update, list, expenses } = setUp()
  // 100.00 over three months leaves a cent over, which falls to the first: 33.34 in November, then
  // 33.33 in December and in January.
  const asset = anEntry({ inOut: '流出', type: '固定资产折旧', cents: -10_000, date: '2026/11/20', months: 3 })
  expect(await expenses()).toEqual(['33.33', '33.33', '33.34'])
  expect((await list({ typeList: ['固定资产及折旧'] })).totalExpend).toBe('100.00')
  await update(asset, { type: '宣传费用', num: '80' })
  // November is closed and keeps its 33.34. The corrected 80.00 leaves 46.66, all of it in
  // December since advertising is not spread, and January drops to nothing.
  expect(await expenses()).toEqual(['0.00', '46.66', '33.34'])
  // The first correction reversed this entry, so a second one aimed at the same id is refused.
  expect((await update(asset, { num: '70' })).errorMsg).toContain('已冲红')
})

test('other months for an expense of a closed one leave that as it was, and the mailed list adds up to the sums', async () => {
  const { store, ask, anEntry, update, list, expenses } = setUp()
  const rent = anEntry({ inOut: '流出', type: '房租', cents: -10_000, date: '2026/11/20', months: 3 })
  // With a single month, what November has not yet borne lands in December: 100.00 less 33.34 is
  // 66.66.
  await update(rent, { fenTanVal: 1 })
  expect(await expenses()).toEqual(['0.00', '66.66', '33.34'])

  const december = { ...period('2026/12/01', '2026/12/31'), search: '样例', typeList: [] }
  await ask('/admin/export', { ...december, exportType: '流水', status: '', mail: 'a@b.cn', isRecordMail: false })
  const [{ columns, rows }] = store.mails
  const amounts = rows.map((row) => Number(row[columns.indexOf('金额')]))
  // The mailed amounts keep their sign, negative for expenses, while the total is shown as
  // positive. Adding decimal yuan is inexact, hence the comparison by closeness.
  expect(amounts.reduce((sum, amount) => sum + amount, 0)).toBeCloseTo(-Number((await list(december)).totalExpend))
})

test('pages hold every row and every month once', async () => {
  const { anEntry, list } = setUp()
  // 5.00 from August over five months gives every month up to December a share, though its only
  // row stands in August.
  anEntry({ inOut: '流出', type: '房租', cents: -500, date: '2026/08/01', months: 5 })
  for (const date of ['2026/11/03', '2026/11/02', '2026/11/01']) anEntry({ date })
  // Writes each month as its label without the year, followed by its number of rows.
  const months = async (page: number) =>
    (await list({ page, num: 2 })).liuShui.map(
      ({ month, listData }: { month: string; listData: [] }) => `${month.slice(5)}${listData.length}`,
    )
  // Four rows at two a page make two pages. Months that hold only a share come out with 0 rows,
  // each on one page, and November is split because its three rows don't fit on the first.
  expect([await months(1), await months(2), await months(3)]).toEqual([
    ['12月0', '11月2'],
    ['11月1', '10月0', '09月0', '08月1'],
    [],
  ])
})

test.each<[string, Partial<CashFlowEntry>, object]>([
  ['tuition', { type: '线下课程' }, { remarks: '改' }],
  ['the amount of an online payment', { payType: platform }, { num: '1' }],
  ['a method that only the platform sets', {}, { payType: platform }],
  ['an income of a closed month', { date: '2026/10/10' }, { num: '1' }],
  ['a day in a closed month', {}, { date: new Date('2026/11/30') }],
  ['a category of the other direction', {}, { type: '房租' }],
  ['the student', { enrollId: 1 }, { enrollId: '' }],
])('a change is refused for %s', async (_, given, changes) => {
  const { store, anEntry, update } = setUp()
  const entry = anEntry(given)
  expect((await update(entry, changes)).errorMsg).toBeTruthy()
  // Compares by identity: a refused change must leave the very same object in the store, not an
  // equal copy.
  expect(store.cashFlow.get(entry.id)).toBe(entry)
})

test('an entry of a closed month is reversed in place of being deleted, once', async () => {
  const { ask, anEntry, list } = setUp()
  const remove = ({ id, type, inOut }: CashFlowEntry) =>
    ask('/paymentEnroll/deleteLiuShui', { id, feeType: type, type: inOut })
  const old = anEntry({ date: '2026/10/10' })
  await remove(old)
  // The entry and its reversal are both listed and cancel out, so there are two rows and no
  // income.
  expect(await list()).toMatchObject({ totalNum: 2, totalIncome: '0.00' })
  // Refused in turn are an entry already reversed, a trial fee and an entry tied to a student.
  for (const entry of [old, anEntry({ type: '试课' }), anEntry({ enrollId: 1 })])
    expect((await remove(entry)).errorMsg).toBeTruthy()
})

test("without the right to the books, a recruiter can change only a student's other fee", async () => {
  const { store, anEntry, update, list } = setUp()
  const fee = anEntry({ enrollId: aStudent(store, '测小雨').id })
  expect((await list({}, recruiter)).errorMsg).toBeTruthy()
  expect((await update(anEntry({}), { num: '1' }, recruiter)).errorMsg).toBeTruthy()
  expect((await update(anEntry({}), { num: '1' }, teacher)).errorMsg).toBeTruthy()
  await update(fee, { num: '1' }, recruiter)
  // The form sends yuan and the store keeps cents, so '1' becomes 100.
  expect(store.cashFlow.get(fee.id)!.cents).toBe(100)
})

// The worth is 3 of 12 hours bought for 1,000.00, which is 250.00: the two given hours lower the
// price of an hour, and the truant's mark counts for one hour. Leave and the trial booking add
// neither worth nor heads.
test('a lesson is worth the hours of those who came or played truant, at the price that they paid', async () => {
  const { store, ask } = setUp()
  const { id: classhourId } = aClassHour(store, { classId: aClass(store).id, date: '2020/02/29' })
  const chargeId = aCharge(store, { priceCents: 100_000, buyHours: 10, giveHours: 2 }).id
  aMark(store, { classhourId, chargeId, enrollId: 1, hours: 2 })
  aMark(store, { classhourId, chargeId, enrollId: 2, state: '旷课' })
  aMark(store, { classhourId, chargeId, enrollId: 3, state: '请假', hours: 0 })
  aMark(store, { classhourId, enrollId: 4, label: '预约试课' })
  const sought = { ...period('2020/02/01', '2020/02/29'), search: '', page: 1, num: 50 }
  expect(await ask('/admin/getChanZhiInfo', sought)).toMatchObject({
    totalNum: 1,
    xiaoKeNum: 2,
    totalChanZhi: '250.00',
  })
})
