/*
 * Serves the enrollment wizard: it registers a student, renews a charge or places a student in
 * classes, and takes payments for other fees. The remaining methods supply the choices that the
 * wizard's steps offer. Requests about a student go through ownEnrollment first, and the
 * institution it returns is what courses, classes and price standards are checked against. Money
 * is booked through a desk made for that institution.
 */
import { yuanText } from '@/service/fees/money'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { classChoice, offeredPack, wizardStudent } from '../../rows/wizards'
import { unitPriceOf } from '../../rules/classes/courses'
import { readSale, renewalStandardOf, renewBy } from '../../rules/fees/chargeForms'
import { enterClass, ownCharge, placeOf, readClasses, sell, usableCharge } from '../../rules/fees/charges'
import { readPlainSale } from '../../rules/fees/plainCharges'
import { bookIncome, deskOf, entryWindow, otherFeeDesk, readPayment } from '../../rules/finance/cashFlow'
import { ownEnrollment, registerStudent } from '../../rules/students/students'

export default {
  newEntryStu(sent, context) {
    const { store, now } = context
    // Registering is a request of its own: it returns the new enrollment's id, which a later
    // request sends back to pay or to enter classes.
    if ('stuInfo' in sent) {
      context.staffOf(sent.stuInfo.orgId)
      return { enrollId: registerStudent(store, sent.stuInfo, now).id }
    }

    const { id: enrollId, orgId } = ownEnrollment(context, sent.enrollId)
    const desk = deskOf(context, orgId)
    if (sent.type === 2) {
      const former = ownCharge(context, sent.payApply.chargeId)
      // The charge and the student arrive as separate ids, so they have to be matched before the
      // renewal is booked.
      if (former.enrollId !== enrollId) throw new Refused('该费用不属于所选学员')
      renewBy(desk, former, sent.payApply.chargeInfo, sent)
      return { enrollId }
    }

    const { courseId, classList, chargeId, chargeInfo } = sent.payApply
    const course = store.courses.get(courseId)
    // A course that is not found and one of another institution get the same refusal.
    if (course?.orgId !== orgId) throw new Refused('该课程已被删除')
    const classes = readClasses(store, orgId, classList)
    if (classes.some((each) => each.courseId !== courseId)) throw new Refused('所选班级不属于该课程')
    const standardId = chargeInfo?.priceStandardId
    if (standardId && store.priceStandards.get(standardId)?.orgId !== orgId)
      throw new Refused('收费标准不存在或已被删除')
    const frame = { orgId, enrollId, courseId, unitPrice: unitPriceOf(store, course) }
    if (sent.writeoffId && chargeInfo && !('payType' in chargeInfo)) throw new Refused('该缴费不能用于核销')
    // Stays empty when no chargeInfo was sent. Otherwise the presence of payType decides which
    // reader turns the form into a sale.
    const sale =
      chargeInfo &&
      ('payType' in chargeInfo
        ? readSale(desk, { ...frame, type: chargeInfo.chargeType }, chargeInfo, sent)
        : readPlainSale(desk, course, chargeInfo)(enrollId))
    // Without a sale there has to be an existing charge to use, and a write-off can't go with an
    // existing charge: a chargeId together with a writeoffId but no chargeInfo is refused.
    if (!sale && (!chargeId || sent.writeoffId)) throw new Refused('请您选择或新增一个费用！')
    // This method's own checks all come before this line, so none of them can refuse once sell has
    // run. The check above also guarantees that chargeId is set when there is no sale.
    const charge = sale ? sell(desk, sale) : usableCharge(desk, enrollId, chargeId!)
    // All chosen classes draw on the same charge; with an empty list the sale stands without a
    // class.
    for (const { id } of classes) enterClass(desk, id, charge)
    return { enrollId }
  },

  stuPayOtherSpend(sent, context) {
    const { type, num: cents, payType, remarks, medias, salesmenId: handmanId } = sent
    const { id: enrollId, orgId } = ownEnrollment(context, sent.enrollId)
    const desk = otherFeeDesk(context, orgId)
    // num is read as cents, and the date is cut down to its day.
    const payment = readPayment(desk, orgId, { cents, date: dateToStr(sent.date), payType, handmanId }, sent)
    return { time: bookIncome(desk, payment, { orgId, enrollId, type, remarks, medias }).madeAt }
  },

  /** The latest first. */
  getStuInfoFirstStepList: ({ orgId }, { store, staffOf, now }) => ({
    stuLst: store.enrollments
      .where('orgId', staffOf(orgId).orgId)
      .map((enrollment) => wizardStudent(store, enrollment, dateToStr(now)))
      .reverse(),
  }),

  /** The course's classes that are open, still have lessons, and don't have the student. */
  getDistributionClassList({ courseId, enrollId }, context) {
    const { store } = context
    const { orgId } = ownEnrollment(context, enrollId)
    const today = dateToStr(context.now)
    // The course id comes straight from the request, so each class is checked for the student's
    // institution. A class whose endDate is today is still offered.
    const classList = store.classes
      .where('courseId', courseId)
      .filter((each) => each.orgId === orgId && each.isOpen && each.endDate >= today)
      .filter(({ id }) => !placeOf(store, enrollId, id, today))
      .map((each) => classChoice(store, each))
    return { classList }
  },

  getPriceList(sent, context) {
    const { store } = context
    if ('chargeId' in sent) {
      const charge = ownCharge(context, sent.chargeId)
      const standard = renewalStandardOf(store, charge)
      // A renewing student isn't new, so the packs marked 限新生 are left out. Without a standard no
      // packs are offered, and the price falls back to the unit price of the charge itself.
      const packs = standard?.pricePack.filter(({ stuPayLimit }) => stuPayLimit !== '限新生') ?? []
      return { price: standard?.unitPriceStandard ?? charge.unitPrice, priceList: packs.map(offeredPack) }
    }
    const standard = store.priceStandards.get(sent.priceStandardId)
    if (!standard) throw new Refused('收费标准不存在或已被删除')
    // The institution is known only from the standard, so membership can be checked only after the
    // lookup.
    context.memberOf(standard.orgId)
    return { price: standard.unitPriceStandard, priceList: standard.pricePack.map(offeredPack) }
  },

  getOtherSpendList: ({ orgId }, { store, memberOf }) => ({
    otherList: store.otherPrices
      .where('orgId', memberOf(orgId).orgId)
      .map(({ id, type, name, cents, remark }) => ({ id, type, name, price: yuanText(cents), remark })),
  }),

  getOtherSpendEntryDateLimit({ orgId }, { memberOf, now }) {
    // Called just for its check; the window itself depends on nothing but the current time.
    memberOf(orgId)
    return entryWindow(now)
  },
} satisfies Actions<'newEnroll'>
