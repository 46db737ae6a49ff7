/*
 * Answers the intake form's requests about one student's charges: who may pay, which charges can
 * be linked to a course, the sale of a plain charge, and the overview of trial and regular
 * charges. Each handler resolves the enrollment through ownEnrollment before it reads or sells
 * anything. The reads build their rows straight from the store, while the sale goes through the
 * desk of the student's organisation and the shared fee rules.
 */
import { yuanText } from '@/service/fees/money'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { chargeOverviews, linkableCharge } from '../../rows/chargeOverviews'
import { payerName } from '../../rows/charges'
import { chargesFor } from '../../rules/fees/chargeStates'
import { sell } from '../../rules/fees/charges'
import { readPlainSale } from '../../rules/fees/plainCharges'
import { deskOf } from '../../rules/finance/cashFlow'
import { courseIn } from '../../rules/recruitment/intents'
import { centsOf } from '../../rules/recruitment/trialCharges'
import { parentsOf } from '../../rules/students/followUp'
import { ownEnrollment } from '../../rules/students/students'

export default {
  getstuidandenrollfmid({ enrollId }, context) {
    const { store } = context
    const enrollment = ownEnrollment(context, enrollId)
    const { id: stuId, name: stuName } = store.students.get(enrollment.stuId)!
    const payers = parentsOf(store, enrollment).map((each) => ({
      enrollFmId: each.id,
      chargeUser: payerName(store, each),
    }))
    // The first parent is the suggested payer. With no parents on record the fallback object gives
    // empty strings, and the list goes out empty.
    const { enrollFmId: chargeUserId = '', chargeUser: chargeUserName = '' } = payers.at(0) ?? {}
    return { result: { stuId, stuName, chargeUserId, chargeUserName, chargeEnrollFmList: payers } }
  },

  getchargenamebyenrollid({ enrollId, courseId }, context) {
    const { store } = context
    const { orgId, stuId } = ownEnrollment(context, enrollId)
    const course = courseIn(store, orgId, courseId)
    const today = dateToStr(context.now)
    // The price standard is looked up by each charge's own course, not by the requested one, and
    // is empty when that course has none or is not found.
    return {
      result: chargesFor(store, enrollId, courseId, today).map((charge) => ({
        ...linkableCharge(store, charge, course, today),
        studentId: stuId,
        priceStandard: { priceStandardId: store.courses.get(charge.courseId)?.spendId ?? '' },
      })),
    }
  },

  /** The form names no course: it is that of the student's latest intent with the fee standard, or else any with it. */
  createchargewithdifferentchargetype(sent, context) {
    const { store } = context
    if (!sent.enrollId) throw new Refused('该学员不存在')
    const { id: enrollId, orgId } = ownEnrollment(context, sent.enrollId)
    const desk = deskOf(context, orgId)
    const wanted = store.courseIntents.where('enrollId', enrollId).map(({ courseId }) => store.courses.get(courseId))
    // The intents stand behind the organisation's courses and the search runs from the end, so an
    // intent wins. If courses A and B share the standard and the only intent is for A, the list is
    // A, B, A and A is chosen; without intents it is B. An intent whose course is not found is
    // undefined here, hence the optional access.
    const course = [...store.courses.where('orgId', orgId), ...wanted].findLast(
      (each) => each?.spendId === sent.priceStandardId,
    )
    if (!course) throw new Refused('没有课程使用该收费标准')
    return { chargeBasicInfo: { chargeId: sell(desk, readPlainSale(desk, course, sent)(enrollId)).id } }
  },

  getchargebrowsebyenrollid({ enrollId }, context) {
    const { store } = context
    const enrollment = ownEnrollment(context, enrollId)
    const [parent] = parentsOf(store, enrollment)
    const intents = store.courseIntents.where('enrollId', enrollId)
    const tryChargeList = store.trialCharges
      .where('enrollId', enrollId)
      .filter(({ isCancelled }) => !isCancelled)
      .map((charge) => {
        // The link is kept on the intent, not on the trial charge. Without a linked intent the row
        // falls back to the charge's own name and to the first parent as payer; an empty payer on
        // the intent falls back too.
        const intent = intents.find(({ trial }) => trial?.trialChargeId === charge.id)
        return {
          courseName: store.courses.get(intent?.courseId)?.name ?? charge.name,
          chargeTryPay: yuanText(centsOf(store, charge)),
          enrollAuditionPayDate: charge.date,
          payer: intent?.trial?.payer || (parent ? payerName(store, parent) : ''),
        }
      })
    return { chargeBrowse: { cardList: chargeOverviews(store, enrollId, dateToStr(context.now)), tryChargeList } }
  },
} satisfies Actions<'charge'>
