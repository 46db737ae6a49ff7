/*
 * Turns a charge into the shapes that fee screens need: a choice for a course, a card with its
 * hours and states, the full information and the detail with consumption and log. The ledger rules
 * supply the hour counts and the charge-state rules the payments and statuses. The full
 * information is built on the card, so both report the same hours and statuses. The detail joins
 * that information with consumption summed by class and the log in reverse order.
 */
import type { ChargeChoice, ChargeDetail, ChargeInfo, ClassConsumption, FeeCard } from '@/records/chargeInfo'
import { hoursOfCard } from '@/service/fees/chargeTerms'
import { yuanText } from '@/service/fees/money'
import { momentText } from '@/service/values/days'
import type { Charge, ChargeLog, Course, Parent } from '../records'
import { unitPriceOf } from '../rules/classes/courses'
import {
  cashOf,
  chargeStatusOf,
  isPast,
  owedOf,
  paidOf,
  paymentsOf,
  payStatusOf,
  payTypeOf,
} from '../rules/fees/chargeStates'
import { hindranceToCancel, placesPaidBy } from '../rules/fees/charges'
import { balanceOf, isExpired, usesOf } from '../rules/fees/ledger'
import { sumOf } from '../rules/finance/cashFlow'
import type { Store } from '../store'

/**
 * A place whose class is gone would put undefined in the list, so a class must be kept as long as
 * places refer to it.
 */
export const classesPaidBy = (store: Store, charge: Charge, today: string) =>
  placesPaidBy(store, charge, today).map(({ classId }) => store.classes.get(classId)!)

/** The student's name with the parent's role, as in 小明妈妈. */
export const payerName = (store: Store, { enrollId, role }: Parent) =>
  store.students.get(store.enrollments.get(enrollId)!.stuId)!.name + role

/**
 * An absent or unknown member gives an empty text, so callers can pass optional ids straight
 * through.
 */
export const aliasOf = (store: Store, orgTeacherId?: number) => store.orgTeachers.get(orgTeacherId)?.aliasname ?? ''

/**
 * A charge without an end date returns that falsy value instead of a half-open period.
 */
export const periodOf = ({ startDate, endDate }: Charge) => endDate && `${startDate}至${endDate}`

/** A student's charge where one is chosen for a course. */
export function chargeChoice(store: Store, charge: Charge, course: Course, today: string): ChargeChoice {
  // A charge that was never frozen may lack the flag, hence the default.
  const { id, name, type, endDate, unitPrice, isFrozen = false } = charge
  // Hours carried in are counted apart from the charge's own total, so the choice adds them: a
  // total of 20 with 5 carried in shows 25.
  const { total, carriedIn, left, beyondCount, beyondEnd } = balanceOf(store, charge)
  return {
    chargeId: id,
    name,
    type,
    classhourTotalNum: total + carriedIn,
    classhourRemainNum: left,
    isFreeze: isFrozen,
    chaociNum: beyondCount,
    chaoqiNum: beyondEnd,
    vaildDate: endDate,
    isExpire: isExpired(charge, today),
    linkClass: classesPaidBy(store, charge, today).map((each) => each.name),
    isUnitPriceSame: unitPrice !== unitPriceOf(store, course),
  }
}

/**
 * Unlike the choice, the card keeps total and carried-in hours in separate fields. Its remainType
 * is picked by precedence: carried-out hours come first, then the way the charge was closed, then
 * frozen, and 正常 only when none of these holds. A frozen charge that was also closed thus shows
 * how it was closed.
 */
export function feeCard(store: Store, charge: Charge, today: string): FeeCard {
  const { id, name, type, endDate, historyHours, renewsId, closedAs, isFrozen } = charge
  const { total, carriedIn, carriedOut, used, left, beyondCount, beyondEnd } = balanceOf(store, charge)
  // One answer feeds both isInvalid and isComplete, so the two can't differ.
  const isOver = isPast(store, charge, today)
  return {
    chargeId: id,
    chargeName: name,
    chargeType: type,
    chargeDate: endDate && `(至${endDate})`,
    isInvalid: isOver,
    isComplete: isOver,
    isEnoughPay: owedOf(store, charge) <= 0,
    isRenew: renewsId !== undefined,
    canDeleted: !hindranceToCancel(store, charge),
    payStatus: payStatusOf(store, charge),
    chargeStatus: chargeStatusOf(store, charge, today),
    totalTimes: total,
    addTimes: carriedIn,
    historyTimes: historyHours,
    finishTimes: used,
    remainTimes: left,
    remainType: carriedOut ? '已结转' : (closedAs ?? (isFrozen ? '冻结' : '正常')),
    overFlow: beyondCount,
    overDue: beyondEnd,
  }
}

/**
 * A charge by time is 不限次 whatever its dates; any other type is 有期限 or 无期限 depending on whether it
 * has an end date. The reduction is shown only when there is no discount, and never below zero: a
 * list price of 100000 cents sold for 90000 gives 10000, sold for 110000 gives 0.
 */
export function chargeInfo(store: Store, charge: Charge, today: string): ChargeInfo {
  const { name, type, startDate, endDate, listCents, priceCents, discount, salesmanId } = charge
  // Statuses and hours are taken from the card rather than worked out again, which keeps this view
  // in step with it.
  const card = feeCard(store, charge, today)
  const classes = classesPaidBy(store, charge, today)
  // The charge needs at least one payment, because the payment type and date below are read from
  // the last one without a check.
  const latest = paymentsOf(store, charge).at(-1)!
  // Material money is picked from the charge's cash flow by type; with no such entry
  // materialCharge stays undefined rather than showing a zero.
  const material = cashOf(store, charge).filter((entry) => entry.type === '材料')
  // Label, renewal standard and salesman are optional and fall back to empty or undefined values
  // when not found.
  const label = store.chargeLabels.get(charge.labelId)
  const renewalStandard = store.priceStandards.get(charge.renewStandardId)
  return {
    chargeName: name,
    chargeType: type,
    chargeSubType: type === '按时间缴费' ? '不限次' : endDate ? '有期限' : '无期限',
    classIdList: classes.map((each) => each.id),
    classNameList: classes.map((each) => each.name),
    buyTimes: charge.buyHours,
    giveTimes: charge.giveHours,
    ...hoursOfCard(card),
    startTime: startDate,
    endTime: endDate,
    originAmount: yuanText(listCents),
    derateAmount: discount ? '' : yuanText(Math.max(listCents - priceCents, 0)),
    discount: discount ?? '',
    chargeNum: yuanText(priceCents),
    realChargeNum: yuanText(paidOf(store, charge)),
    materialCharge: material.length ? yuanText(sumOf(material)) : undefined,
    leaveTimes: Number(charge.leaveTimes),
    payType: payTypeOf(latest),
    chargeDate: latest.date,
    payerList: store.parents.where('enrollId', charge.enrollId).map((parent) => ({
      chargeUser: payerName(store, parent),
      enrollFmId: parent.id,
      isSel: parent.id === charge.payerId,
    })),
    salesmen: aliasOf(store, salesmanId),
    salesmenId: salesmanId,
    chargeLabel: label ? { id: label.id, label: label.label } : '',
    renewPricestandardId: renewalStandard?.id,
    renewPricestandardName: renewalStandard?.name,
    isRenewalFeeWarning: !charge.isReminderOff,
    isbuttonVisible: true,
    newRemark: charge.remark ?? '',
    medias: charge.medias ?? [],
    payStatus: card.payStatus,
    chargeStatus: card.chargeStatus,
  }
}

/**
 * Adds up the ledger's uses into one row for each pair of class and isAdded.
 */
export function consumptionOf(store: Store, charge: Charge): ClassConsumption[] {
  const rows = new Map<string, ClassConsumption>()
  for (const { classId, isAdded, used, beyondCount, beyondEnd } of usesOf(store, charge)) {
    // The flag is part of the key so that added lessons of a class stay apart from its regular
    // ones; classesOn relies on this when it looks for classes without regular use.
    const key = `${classId} ${isAdded}`
    const row = rows.get(key) ?? {
      classId,
      classesName: store.classes.get(classId)!.name,
      tempClasshourFlag: isAdded,
      classTotalTimes: 0,
      overflowNumTimes: 0,
      overflowDateTimes: 0,
    }
    // Hours beyond the count and beyond the end date are part of the total as well as having their
    // own sums. A use with 1 used, 2 beyond the count and 1 beyond the end adds 4 to the total.
    row.classTotalTimes += used + beyondCount + beyondEnd
    row.overflowNumTimes += beyondCount
    row.overflowDateTimes += beyondEnd
    // Needed for a row that was just made; for one already in the map it puts the same object
    // back.
    rows.set(key, row)
  }
  // A Map keeps insertion order, so rows follow the first use of each pair.
  return [...rows.values()]
}

/**
 * A log entry without a cash-flow record shows an amount of zero, and one without an operator is
 * put down to the parent, 家长. An operator id that no longer resolves gives an empty name instead.
 */
const logRow = (store: Store, { type, cashFlowId, madeAt, endDate, hours, operatorId, memo }: ChargeLog) => ({
  type,
  amount: yuanText(store.cashFlow.get(cashFlowId)?.cents ?? 0),
  createDate: momentText(madeAt),
  endDate: endDate || '无期限',
  times: hours,
  operator: operatorId ? aliasOf(store, operatorId) : '家长',
  memo,
})

/** With its history, the latest first. */
export const chargeDetail = (store: Store, charge: Charge, today: string): ChargeDetail => ({
  chargeInfo: chargeInfo(store, charge, today),
  card: {
    isComplete: isPast(store, charge, today),
    oweMoneyFlag: owedOf(store, charge) > 0,
    classBasicInfoList: consumptionOf(store, charge),
    chargeLogInfoList: store.chargeLogs
      .where('chargeId', charge.id)
      .map((log) => logRow(store, log))
      .reverse(),
  },
})
