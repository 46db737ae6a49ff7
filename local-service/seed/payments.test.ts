/*
 * Seeds a whole service at ten in the morning of a fixed day and reads its store back: the log of
 * each charge has to add up to its cash, and the listed states have to occur somewhere. The first
 * of a month runs too, as seedPayments then moves its earlier payments to today.
 */
import { expect, test } from 'vitest'
import { paySources, writeoffStates } from '@/records/onlinePayment'
import { chargeDetail } from '../rows/charges'
import { cashOf } from '../rules/fees/chargeStates'
import { sumOf } from '../rules/finance/cashFlow'
import { Service } from '../service'
import { seed } from './index'

test.each(['2026/03/01', '2026/03/18'])('the sample books agree, and have every state (%s)', (today) => {
  const { store } = new Service({ seed, now: () => new Date(`${today} 10:00`) })
  const words = new Set<string>()
  for (const charge of store.charges) {
    const { chargeInfo, card } = chargeDetail(store, charge, today)
    // Logged amounts are scaled by 100 to match the cash, so 200.00 counts as 20,000.
    const logged = card.chargeLogInfoList.reduce((sum, { amount }) => sum + Number(amount) * 100, 0)
    expect(logged).toBe(sumOf(cashOf(store, charge)))
    for (const word of [chargeInfo.payStatus, chargeInfo.chargeStatus, chargeInfo.remainType]) words.add(word)
  }
  for (const { paySource, state } of store.onlinePayments) words.add(paySource).add(state)
  const states = ['缴费不足', '即将到期', '已经结束', '已经欠费', '已结转', '已退费', '已失效']
  // What the filter leaves are the missing words, so a failure names them.
  expect([...states, ...paySources, ...writeoffStates].filter((word) => !words.has(word))).toEqual([])
})
