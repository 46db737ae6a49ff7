/*
 * Pins down how a charge is filled, priced, checked and sent, each rule called on a plain form
 * object that it changes in place. The usual path starts at `newChargeForm`, goes through
 * `takePack` and ends in a check or a request. The day is passed in wherever an end date is
 * reckoned, so the results don't depend on the clock. Many rules differ between a new charge and a
 * renewal, so most tables name the editor in each row.
 */
import { expect, test } from 'vitest'
import type { OfferedPack } from '@/records/chargeInfo'
import {
  addDate,
  type ChargeForm,
  checkChargeForm,
  depositQuestion,
  newChargeForm,
  setValidity,
  takePack,
} from './chargeForm'
import { newChargeRequest, renewalRequest } from './chargeRequests'
import { consumptionSummary, hourEquation, memoLines } from './chargeTerms'
import {
  changederateAmount,
  changeoriginAmount,
  changeYouhuiType,
  changeyouhuiprice,
  type Editor,
  judgediscountnum,
  type Prices,
  priceTyping,
} from './preference'

/**
 * A validity of three months from here ends on 2026/12/10, and the default year on 2027/09/10; the
 * expected days below rest on these.
 */
const now = new Date('2026/09/10 10:00')
/**
 * A new charge reads its hours from `buyNum`, a renewal from `classHour`, so both are set. The
 * prices leave a reduction of 200.00.
 */
const pack: OfferedPack = {
  name: '10+2',
  buyNum: 10,
  classHour: 10,
  giveNum: 2,
  originalPrice: '1200.00',
  price: '1000.00',
  validTime: '3个月',
  leaveNum: '不限',
  isInclude: false,
}
/**
 * No hours in either field makes `takePack` treat the pack as one by time. The name stays "10+2",
 * which the renewal row looks for.
 */
const timePack = { ...pack, buyNum: 0, classHour: 0, giveNum: 0 }

/**
 * A form that passes all checks as it stands, since 1000 is paid of 1000.00. `given` is assigned
 * after the pack, because `takePack` would overwrite amounts and hours set earlier.
 */
function filled(given: Partial<ChargeForm> = {}) {
  const form = newChargeForm(
    { chargeName: '美术', payment: '1000', salesmenId: 7, salesmen: '许老师', payerName: '小明妈妈' },
    now,
  )
  takePack(form, pack, 'new', { now })
  return Object.assign(form, given)
}

// Over-use hides both the hours left and the state, as in the first row. "已结转" is dropped only
// when nothing is left, and "正常" is not put in brackets.
test.each([
  [{ overflowTimes: '2', overdueTimes: 1, remainType: '已结转' }, '超次消课：2  超期消课：1'],
  [{ overflowTimes: '0', overdueTimes: '1' }, '超期消课：1'],
  [{ overflowTimes: 2 }, '超次消课：2'],
  [{ remainNum: 5, remainType: '正常' }, '剩余课时：5'],
  [{ remainNum: '3', remainType: '已结转' }, '剩余课时：3(已结转)'],
  [{ remainNum: '0', remainType: '已结转' }, '剩余课时：0'],
])('the summary of %o', (hours, expected) => {
  const { text, state } = consumptionSummary(hours)
  expect(text + state).toBe(expected)
})

// `historyNum` is 0 and optional, so its term goes. `completeNum` is absent and also counts as 0,
// but its term isn't optional and stays as "-正常消课0".
test('the equation leaves out hours carried over and history when there are none', () => {
  const { terms, state } = hourEquation({
    totalNum: 20,
    returnNum: '5',
    historyNum: '0',
    remainNum: 25,
    remainType: '冻结',
  })
  expect(terms.map(({ sign, label, hours }) => sign + label + hours).join('') + state).toBe(
    '总课时20+结转课时5-正常消课0=剩余课时25(冻结)',
  )
})

/**
 * `changeYouhuiType` takes the new way as its second argument, not the editor, so the two wrappers
 * below give it the shape the table calls.
 */
type Rule = (prices: Prices, editor: Editor) => void
const toPercentage: Rule = (prices) => changeYouhuiType(prices, '打折')
const toReduction: Rule = (prices) => changeYouhuiType(prices, '减免')
/**
 * Needed because `newChargeForm` starts with "减免"; rows without it are priced by reduction.
 */
const byPercent = { preferentialWay: '打折' } as const

test.each<[string, Rule, Editor, Partial<Prices>, Partial<Prices>]>([
  [
    'to a percentage',
    toPercentage,
    'new',
    { amount: '150', derateAmount: '50' },
    { discount: '75', derateAmount: '', amount: '150' },
  ],
  ['to a reduction', toReduction, 'new', { amount: '150', discount: '75' }, { discount: '', derateAmount: '50.00' }],
  ['over 100 %', judgediscountnum, 'new', { ...byPercent, discount: '120' }, { discount: '100', amount: '200.00' }],
  ['no percentage', judgediscountnum, 'new', byPercent, { amount: '200' }],
  ['half a cent', judgediscountnum, 'new', { ...byPercent, originAmount: '2.01', discount: '50' }, { amount: '1.01' }],
  ['a price over the list price', changeyouhuiprice, 'new', { amount: '300' }, { amount: '200', derateAmount: '0.00' }],
  ['a reduction below a yuan', changeyouhuiprice, 'modification', { amount: '199.5' }, { derateAmount: '' }],
  ['a cut percentage', changeyouhuiprice, 'new', { ...byPercent, amount: '171.8' }, { discount: '85' }],
  ['a whole percentage', changeyouhuiprice, 'new', { ...byPercent, amount: '58' }, { discount: '29' }],
  [
    'a rounded one',
    changeyouhuiprice,
    'modification',
    { ...byPercent, originAmount: '3', amount: '1' },
    { discount: '33.33' },
  ],
  ['no list price', changeyouhuiprice, 'renewal', { ...byPercent, originAmount: '', amount: '50' }, { discount: '' }],
  [
    'a list price of 0',
    changeyouhuiprice,
    'renewal',
    { ...byPercent, originAmount: '0', amount: '50' },
    { discount: '' },
  ],
  [
    'a list price below the reduction',
    changeoriginAmount,
    'new',
    { originAmount: '50', derateAmount: '80' },
    { derateAmount: '50', amount: '0.00' },
  ],
  ['one above it', changeoriginAmount, 'new', { originAmount: '100', derateAmount: '20.00' }, { amount: '80.00' }],
  [
    'an emptied list price',
    changeoriginAmount,
    'new',
    { originAmount: '', derateAmount: '50', amount: '150' },
    { derateAmount: '50', amount: '' },
  ],
  ['a percentage of no list price', toPercentage, 'new', { originAmount: '', amount: '0' }, { discount: '' }],
  ['an emptied reduction', changederateAmount, 'renewal', {}, { derateAmount: '0', amount: '200.00' }],
  [
    'too great a reduction',
    changederateAmount,
    'new',
    { derateAmount: '250' },
    { derateAmount: '200', amount: '0.00' },
  ],
])('prices: %s', (_, rule, editor, typed, expected) => {
  const prices = newChargeForm({ originAmount: '200', ...typed })
  rule(prices, editor)
  expect(prices).toMatchObject(expected)
})

// Half-typed numbers must not leave traces. On the way to 1500 the list price is briefly 1, below
// the reduction of 195, yet the end must be 1500 - 195 = 1305.00. In the last row 90.28 % of 14400
// would be 13000.32, so reckoning anew would spoil the agreed 13000.
test.each<[string, Partial<Prices>, Parameters<ReturnType<typeof priceTyping>['type']>[0], string[], Partial<Prices>]>([
  [
    'a greater list price keeps the reduction',
    { originAmount: '1299.99', derateAmount: '195' },
    'originAmount',
    ['1', '15', '150', '1500'],
    { derateAmount: '195', amount: '1305.00' },
  ],
  [
    'the first list price too',
    { originAmount: '', derateAmount: '195' },
    'originAmount',
    ['1', '15', '150', '1500'],
    { derateAmount: '195', amount: '1305.00' },
  ],
  [
    'a slipped digit is taken back',
    { originAmount: '1080' },
    'amount',
    ['9', '95', '950', '9500', '950'],
    { amount: '950', derateAmount: '130.00' },
  ],
  [
    'a percentage that stays the same leaves the price alone',
    { ...byPercent, originAmount: '14400', discount: '90.28', amount: '13000' },
    'discount',
    ['90.28'],
    { amount: '13000' },
  ],
])('typed key by key, %s', (_, given, field, keys, expected) => {
  const prices = newChargeForm(given)
  const { type } = priceTyping(() => prices, 'renewal')
  for (const typed of keys) type(field, typed)
  expect(prices).toMatchObject(expected)
})

// At 100 the reduction of 200 is capped to 100. The pack then brings its own 200.00, which has to
// count from there on: 1500 - 200 = 1300.00. After `leave` the capped 100 is final, so the same
// 1500 gives 1400.00.
test('what fills the prices while one is typed in is kept, and so is the price once it is left', () => {
  const prices = newChargeForm({ originAmount: '300', derateAmount: '200' })
  const { type, leave } = priceTyping(() => prices, 'new')
  type('originAmount', '100')
  expect(prices.derateAmount).toBe('100')
  takePack(prices, pack, 'new', { now })
  type('originAmount', '1500')
  expect(prices).toMatchObject({ derateAmount: '200.00', amount: '1300.00' })
  type('originAmount', '100')
  leave()
  type('originAmount', '1500')
  expect(prices).toMatchObject({ derateAmount: '100', amount: '1400.00' })
})

// Days that don't exist roll over in the `Date` constructor: 31 February 2023 becomes 3 March, and
// 29 February 2025 becomes 1 March. The "个" may be left out, and weeks are no known unit.
test.each([
  ['2023/01/31', '1个月', '2023/03/03'],
  ['2024/02/29', '1年', '2025/03/01'],
  ['2026/09/10', '12月', '2027/09/10'],
  ['2026/09/10', '30日', '2026/10/10'],
  ['2026/09/10', '3周', undefined],
])('%s and %s', (today, validity, expected) => expect(addDate(validity, new Date(today))).toBe(expected))

// "0月" means unlimited for a new charge, and the end already in the form stays. The renewal row
// has a pack of the other kind: its name is still taken, but amounts and days are emptied.
test.each<['new' | 'renewal', OfferedPack, Partial<ChargeForm>]>([
  [
    'new',
    pack,
    { buyTimes: '10', giveTimes: '2', derateAmount: '200.00', endTime: '2026/12/10', leaveTimes: '不限次数' },
  ],
  ['new', pack, { preferentialWay: '减免', discount: '' }],
  [
    'new',
    { ...pack, validTime: '0月', leaveNum: '0' },
    { chargeSubType: '无期限', endTime: '2027/09/10', leaveTimes: '不可请假' },
  ],
  [
    'new',
    timePack,
    { chargeType: '按时间缴费', chargeSubType: '不限次', startTime: '2026/09/10', derateAmount: '200.00' },
  ],
  ['renewal', timePack, { chargeType: '按课时缴费', priceListName: '10+2', amount: '', endTime: '' }],
])('a pack fills the form (%s, %#)', (editor, picked, expected) => {
  // Starts with a price and a percentage, so that the rows show them replaced or emptied, not
  // merely absent.
  const form = newChargeForm({ amount: '1', preferentialWay: '打折', discount: '75' }, now)
  takePack(form, picked, editor, { now })
  expect(form).toMatchObject(expected)
})

// Days written yyyy/MM/dd sort as texts in order of time. A refused day is not written, so both
// defaults are still there at the end.
test('a period cannot end before it starts', () => {
  const form = newChargeForm({ chargeType: '按时间缴费' }, now)
  expect(setValidity(form, 'endTime', '2026/09/09')).toBe('结束时间不得早于开始时间！')
  expect(setValidity(form, 'startTime', '2028/01/01')).toBe('开始时间不得晚于结束时间！')
  expect(form).toMatchObject({ startTime: '2026/09/10', endTime: '2027/09/10' })
})

test('an unlimited charge takes the end that is chosen for it', () => {
  const form = newChargeForm({ chargeSubType: '无期限' }, now)
  setValidity(form, 'endTime', '2027/06/30')
  expect(form).toMatchObject({ chargeSubType: '有期限', endTime: '2027/06/30' })
})

// "0" is a text that isn't empty, so a free charge passes. With both price and hours empty, each
// editor names another one first. An empty price must not be reported as overpaid, although 1000 >
// 0. Nine digits before the point are too many, but a new charge asks for the salesman before it
// looks at that.
test.each<['new' | 'renewal', Partial<ChargeForm>, string | undefined]>([
  ['new', { amount: '0', payment: '0' }, undefined],
  ['new', { amount: '', buyTimes: '' }, '请填写购买课时数量！'],
  ['renewal', { amount: '', buyTimes: '' }, '请填写优惠后价格'],
  ['new', { amount: '' }, '请填写优惠后价格'],
  ['new', { payment: '1000.01' }, '实缴金额不得大于优惠后价格！'],
  ['new', { originAmount: '123456789', salesmenId: undefined }, '请选择销售人！'],
  ['renewal', { originAmount: '123456789', salesmenId: undefined }, '请填写正确的原价金额\n(正数，最多保留两位小数)'],
])('the checks (%s, %o)', (editor, given, expected) => expect(checkChargeForm(filled(given), editor)).toBe(expected))

test('the request has the cut amounts and the log, and leaves the form as it is shown', () => {
  const form = filled({ payment: '600.129', materialCharge: '50', isMaterialHidden: true })
  // Has to run before the copy is taken, because it writes the cut 600.12 back into the form.
  checkChargeForm(form, 'new')
  const shown = structuredClone(form)
  const request = newChargeRequest(form, 7, 3)
  expect(form).toEqual(shown)
  expect(depositQuestion(form)).toContain('定金')
  expect(request).toMatchObject({
    payment: '600.12',
    leaveTimes: '-1',
    totalTimes: 12,
    startTime: '',
    materialCharge: undefined,
  })
  expect(memoLines(request.log).join(' ')).toBe(
    '按操作类型：新增缴费 缴费类型：按课时缴费 缴费名称：美术 总课时：12 购买课时：10 赠送课时：2 请假次数限制：不限次数 有效期至：2026/12/10 ' +
      '原价：1200.00 优惠后价格：1000.00 实缴学费：600.12 缴费人：小明妈妈 最近缴费日期：2026/09/10 支付方式：微信 销售人：许老师 费用标签：无 备注：无',
  )
})

// Both deductions are ticked, but an overdue count of "0" leaves nothing to deduct; the hours
// carried over depend on the tick alone.
test('a renewal deducts only what the former charge has', () => {
  const ticked = { deductsOverflow: true, deductsOverdue: true, carriesRemaining: true }
  expect(renewalRequest(filled(), 7, { chargeId: 1, overflowTimes: '2', overdueTimes: '0' }, ticked)).toMatchObject({
    isDeductOverfolwTimes: true,
    isDeductOverDateTimes: false,
    isReservedRemainTimes: true,
  })
})
