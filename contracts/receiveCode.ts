import * as v from 'valibot'
import type { Id } from '@/records/id'
import {
  liuShuiTypes,
  type OnlinePaymentRow,
  type PayCodeRow,
  type PaymentDays,
  paySources,
  type WriteoffData,
  writeoffStates,
} from '@/records/onlinePayment'
import { reads, sets } from './contract'
import { amount } from './feeFields'
import { count, dateTime, flag, id, ids, orEmpty, text } from './fields'

const search = {
  orgId: id,
  /** From the begin of the first day to the end of the last. The end may also be in milliseconds. */
  startDate: dateTime,
  endDate: v.union([dateTime, v.pipe(count, v.maxValue(Date.UTC(2200, 0)))]),
  search: text,
  writeoffState: orEmpty(v.picklist(writeoffStates)),
  page: v.pipe(count, v.minValue(1)),
  num: v.pipe(count, v.minValue(1)),
}

export default {
  /** `result`: codes without an amount may be used; `validDate`: for how many days one with an amount can be paid. */
  '/receiveCode/getPayCodeSwitch': reads<{ result: boolean; validDate: number }>()({ orgId: id }),
  '/receiveCode/setPayCodeSwitch': sets<object, 'evenFalse'>()({
    orgId: id,
    validDate: v.pipe(count, v.maxValue(9999)),
    isSwitch: flag,
  }),
  '/receiveCode/createPayCode': sets<{ id: Id }, 'id'>()({
    orgId: id,
    money: v.optional(amount),
    salesmenId: v.optional(id),
    liuShuiType: v.optional(v.picklist(liuShuiTypes)),
    remarks: v.optional(v.pipe(text, v.maxLength(20))),
    enrollId: v.optional(id),
  }),
  '/receiveCode/getPayCodeRecord': reads<PaymentDays<PayCodeRow>>()({ ...search, teachIds: ids }),
  '/receiveCode/getOnlinePayList': reads<PaymentDays<OnlinePaymentRow>>()({
    ...search,
    paySource: orEmpty(v.picklist(paySources)),
  }),
  '/receiveCode/getWriteoffInfo': reads<WriteoffData>()({ orgId: id, writeoffId: id, type: v.picklist(paySources) }),
}
