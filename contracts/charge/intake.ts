/*
 * Describes the requests for taking a student into a course: who can pay, what can be charged, the
 * new charge itself and an overview of the charges. Creating one touches the cash flow, the
 * classes and the students, and its reply carries the new charge's id.
 */
import type { Amount, Hours } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import type { ChargeOverview, IntentCharge, StudentPayers, TrialPayment } from '@/records/intake'
import { adds, reads } from '../contract'
import { id } from '../fields'
import { plainChargeForm } from '../intakeFields'

export default {
  '/charge/getstuidandenrollfmid': reads<{ result: StudentPayers }>()({ enrollId: id }),
  '/charge/getchargenamebyenrollid': reads<{ result?: IntentCharge[] }>()({ enrollId: id, courseId: id }),
  '/charge/createchargewithdifferentchargetype': adds<{ chargeBasicInfo: { chargeId: Id } }, 'chargeBasicInfo'>([
    'cashFlow',
    'classes',
    'students',
  ])(plainChargeForm),
  '/charge/getchargebrowsebyenrollid': reads<{
    /**
     * Both the overview and each list in it may be missing.
     */
    chargeBrowse?: { cardList?: ChargeOverview[]; tryChargeList?: TrialPayment[] }
  }>()({ enrollId: id }),
  /** With the class hours and the price that a new charge starts with. */
  '/pricestandard/getpricestandardnamebypricestandardid': reads<{
    /**
     * Only the name is certain; hours and price can be absent.
     */
    priceStandardName: { name: string; times?: Hours; coursePrice?: Amount }
  }>()({ priceStandardId: id }),
}
