/*
 * Checks the rules of the modification form without opening the app. Most cases change a few
 * fields of `byHours` and compare the log, or the message that keeps the form from being saved.
 * The others cover how a stored charge fills the form and which end an unlimited charge gets.
 */
import { expect, test } from 'vitest'
import type { ChargeInfo } from '@/records/chargeInfo'
import { newChargeForm } from '@/service/fees/chargeForm'
import { changeLog } from './changeLog'
import { checkModification, differences, type Modification, modificationOf, unlimitedEnd } from './modification'

type Change = Partial<Modification>

/**
 * 20 hours for 1200 yuan, of which 1000 are paid. It passes every check as it stands, so a case
 * fails only through what it changes.
 */
const byHours: Modification = {
  ...newChargeForm(),
  shownType: '按课时缴费',
  chargeName: '美术',
  startTime: '',
  endTime: '2024/05/01',
  buyTimes: '20',
  giveTimes: '0',
  originAmount: '1200',
  amount: '1200',
  payment: '1000',
  payEnrollFmId: 7,
  isRenewalFeeWarning: false,
  renewPricestandardName: '',
}
/**
 * No end is given, so the one of `byHours` stays and the log of the change has no entry for it.
 */
const timed: Change = {
  shownType: '按时间缴费',
  chargeType: '按时间缴费',
  chargeSubType: '不限次',
  startTime: '2024/01/01',
}

// The first case writes the same values differently and must log nothing. Later ones trace derived
// terms: 20 bought and 2 given make a total of 22, and an unlimited charge hides its 2025/05/01.
test.each<[Change, Change, string]>([
  [{}, { payment: '1000.00', giveTimes: '' }, ''],
  [{}, { payment: '1200', remarks: '调价' }, '实缴学费：1000.00—>1200.00brp备注：->调价'],
  [{}, { giveTimes: '2', leaveTimes: '5' }, '总课时：20—>22brp赠送课时：0—>2brp请假次数限制：不限次数->5'],
  [{}, { originAmount: '1300.5', payType: '现金' }, '原价：1200.00->1300.5brp支付方式：微信->现金'],
  [
    {},
    { chargeLabel: { id: 1, label: '新生' }, isRenewalFeeWarning: true },
    '费用标签：无—>新生brp续费提醒：关闭 -> 打开',
  ],
  [{}, { renewPricestandardId: 3, renewPricestandardName: '国画' }, '续费收费标准：无—>国画'],
  [{}, { endTime: '2024/06/01' }, '有效期至：2024/05/01—>2024/06/01'],
  [{}, { chargeSubType: '无期限', endTime: '2025/05/01' }, '有效期至：2024/05/01—>无期限'],
  [{ chargeSubType: '无期限' }, { chargeSubType: '有期限' }, '有效期至：无期限—>2024/05/01'],
  [{ chargeSubType: '无期限' }, { chargeName: '国画' }, '缴费名称：美术—>国画'],
  [{}, timed, '缴费类型：按课时缴费—>按时间缴费brp总课时：20—>brp开始时间：—>2024/01/01'],
  [
    { ...timed, buyTimes: '0' },
    { shownType: '按课时缴费', chargeType: '按课时缴费', chargeSubType: '有期限', buyTimes: '8' },
    '缴费类型：按时间缴费—>按课时缴费brp总课时：0—>8brp购买课时：0—>8brp开始时间：2024/01/01—>brp有效期至：2024/05/01—>',
  ],
])('the log of %j changed by %j', (given, changed, log) => {
  // `given` shapes both sides, `changed` only the form, so the log holds nothing but `changed`.
  const stored = { ...byHours, ...given }
  const form = { ...stored, ...changed }
  expect(changeLog(stored, form)).toBe(log)
  // Keeps both in step: a change that may be saved has to leave a trace in the log.
  expect(differences(stored, form)()).toBe(log !== '')
})

// The order of the checks matters: 1200.01 paid also lacks a reason, but the excess over the price
// is told first. In the last case a price of '0' counts as filled in.
test.each<[Change, string | undefined]>([
  [{ buyTimes: '', giveTimes: '' }, '请填写课时总数'],
  [{ amount: '' }, '请填写优惠后价格'],
  [{ ...timed, endTime: '' }, '请选择有效期至的日期'],
  [{ payment: '1200.01' }, '实缴金额不得大于优惠后价格！'],
  [{ ...timed, startTime: '2024/05/02' }, '开始时间不得晚于结束时间！'],
  [{ payEnrollFmId: undefined }, '请选择缴费人！'],
  [{ endTime: '2024/06/01' }, '请在备注中补充修改原因！'],
  [{ originAmount: '123456789' }, '请填写正确的原价金额\n(正数，最多保留两位小数)'],
  [{ amount: '0', payment: '0', remarks: '赠送' }, undefined],
])('%j is told %s', (changed, told) => {
  expect(checkModification(byHours, { ...byHours, ...changed })).toBe(told)
})

// 10 and 2 are hours of its own, so 10 stays. With both empty the total of 20 counts as bought,
// and with no total either the 0 is kept.
test.each([
  [{ buyTimes: 10, giveTimes: 2, totalNum: 12 }, '10'],
  [{ buyTimes: '', giveTimes: '', totalNum: '20' }, '20'],
  [{ buyTimes: 0, giveTimes: '', totalNum: '' }, '0'],
])('an old charge with %j and no limit of leave has %s hours bought', (hours, buyTimes) => {
  const charge = { chargeType: '按课时缴费', payerList: [], medias: [], ...hours } as Partial<ChargeInfo>
  expect(modificationOf(charge as ChargeInfo)).toMatchObject({ buyTimes, leaveTimes: '不限次数' })
})

// The end is the day before tomorrow's date a year on: 2023/02/28 leads to 2023/03/01, then
// 2024/03/01, and back to the leap day 2024/02/29.
test.each([
  ['2023/12/31', '2024/12/31'],
  ['2023/02/28', '2024/02/29'],
])('a charge made unlimited on %s carries %s', (day, end) => {
  expect(unlimitedEnd(new Date(day))).toBe(end)
})
