/*
 * Validation happens once, up front, and gives back a function that builds the sale when the
 * enrollment id is known. The payment and dates are therefore fixed before that call, while the
 * unit price and the payer are looked up during it.
 */
import type { ReceivedPlainCharge } from '#contracts/intakeFields'
import { dateToStr } from '@/service/values/days'
import { Refused } from '../../context'
import type { Course, Id } from '../../records'
import { unitPriceOf } from '../classes/courses'
import { type Desk, readPayment } from '../finance/cashFlow'
import { readPayer } from './chargeForms'
import { requirePrices, type Sale } from './charges'

/** Checks the older form of a charge, which is paid today to whoever enters it, and gives its sale to a student. */
export function readPlainSale(desk: Desk, course: Course, sent: ReceivedPlainCharge): (enrollId: Id) => Sale {
  const { store, now, operatorId } = desk
  const { chargeName: name, chargeType: type, amount: priceCents } = sent
  const isCounted = type === '按课时缴费'
  // Charges by class hours always need an end date; others need one unless their subtype is 无期限.
  const isDated = !isCounted || sent.chargeSubType !== '无期限'
  const [startDate, endDate] = [sent.startTime, sent.endTime].map((day) => (isDated && day) || '')
  if (isDated && !endDate) throw new Refused('请选择有效期至的日期')
  // Days compare as text, so an empty start passes before any end, and an undated charge compares
  // two empty strings.
  if (startDate > endDate) throw new Refused('开始时间不得晚于结束时间！')
  const { orgId, id: courseId } = course
  const money = { cents: sent.payment, date: dateToStr(now), payType: '其他', handmanId: operatorId }
  const payment = readPayment(desk, orgId, money)
  // The form carries one amount, which serves as both list price and price.
  requirePrices({ listCents: priceCents, priceCents }, payment)

  return (enrollId) => ({
    payment,
    terms: {
      orgId,
      enrollId,
      courseId,
      name,
      type,
      unitPrice: unitPriceOf(store, course),
      buyHours: isCounted ? sent.totalTimes : 0,
      giveHours: 0,
      historyHours: 0,
      listCents: priceCents,
      priceCents,
      startDate: isCounted ? '' : startDate,
      endDate,
      leaveTimes: '-1',
      salesmanId: operatorId,
      payerId: readPayer(store, { orgId, enrollId }, sent.payEnrollFmId)?.id,
      remark: sent.remarks,
    },
    log: ['按操作类型：新增缴费', `缴费类型：${type}`, `缴费名称：${name}`, `缴费人：${sent.payUserName}`].join('brp'),
  })
}
