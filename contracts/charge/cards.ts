/*
 * Describes the requests around a student's existing charges: lists of them, a reminder to renew,
 * and three ways to take a charge back. Those ways differ in what they touch: `invalidCharge`
 * leaves 'cashFlow' out, `removeCharge` includes it and needs the `orgId` as well.
 */
import * as v from 'valibot'
import type { Amount, ChargeForMove, FeeCard, RenewableCharge } from '@/records/chargeInfo'
import type { OnlinePaymentRow } from '@/records/onlinePayment'
import { adds, reads, sets } from '../contract'
import { id, text } from '../fields'

/**
 * In the reply of `fmIsCharge`, `fmRenew` decides the shape: the payment's details may be read
 * only once it is known to be true.
 */
export default {
  '/charge/getchargelistbyenrollid': reads<{ result: RenewableCharge[] }>()({ enrollId: id }),
  /** `payNum` is what is still owed. */
  '/charge/getChargeunpaidList': reads<{ cardList: (FeeCard & { payNum: Amount })[] }>()({ enrollId: id }),
  '/charge/getchargenamebystuidandorgid': reads<{ chargeList: ChargeForMove[] }>()({
    stuId: id,
    orgId: id,
    courseId: id,
  }),
  '/charge/fmIsCharge': reads<{ fmRenew: false } | { fmRenew: true; getOnlinePayInfoDetail: OnlinePaymentRow }>()({
    chargeId: id,
    enrollId: id,
  }),
  '/charge/proactiveRenewalReminder': adds<object, 'anyReply'>(['students'])({
    chargeId: id,
    content: v.pipe(text, v.maxLength(300)),
  }),
  '/charge/invalidCharge': sets<object, 'anyReply'>(['classes', 'students'])({ chargeId: id }),
  '/charge/removeCharge': sets<object, 'anyReply'>(['cashFlow', 'classes', 'students'])({ chargeId: id, orgId: id }),
  '/charge/deleteOtherChargeHistory': sets<object, 'anyReply'>(['cashFlow'])({ otherChargeId: id }),
}
