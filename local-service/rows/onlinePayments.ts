/*
 * Reshapes a stored online payment into records for display: a basic row, that row extended with
 * the source and type of the payment, and the data of a write-off. The functions follow the ids
 * that the payment carries through the store and change nothing there. The cash flow entry has to
 * exist, while the enrolment, the course and the charge may be missing.
 */
import type { OnlinePaymentRow, PaymentRow, WriteoffData } from '@/records/onlinePayment'
import { yuanText } from '@/service/fees/money'
import { config } from '@/service/reference/config'
import { momentText } from '@/service/values/days'
import type { OnlinePayment } from '../records'
import { sexText } from '../rules/students/students'
import type { Store } from '../store'
import { aliasOf } from './charges'

/** Named after its student, once he is known. */
export function paymentRow(
  store: Store,
  { state, cashFlowId, paidAt, enrollId, child, parent }: OnlinePayment,
): PaymentRow {
  // Amount and handler come from the cash flow entry, so the destructuring throws if the payment
  // names none that is stored.
  const { cents, handmanId } = store.cashFlow.get(cashFlowId)!
  // Without a stored enrolment or student the chain ends in undefined, and name and sex fall back
  // to the child entered with the payment.
  const student = store.students.get(store.enrollments.get(enrollId)?.stuId)
  // A sex of 0 or none picks icon 4 below, any other value icon 0; a stored portrait goes before
  // both.
  const { name, sex } = student ?? child
  return {
    writeoffState: state,
    money: yuanText(cents),
    payDate: momentText(paidAt),
    enrollId,
    headIco: student?.portraitLink || config.stuHeadIco[sex ? 0 : 4],
    name,
    sex: sexText(sex),
    age: child.age,
    phone: parent.phone,
    salemen: aliasOf(store, handmanId),
  }
}

/**
 * The id of the payment is renamed to writeoffId here.
 */
export function onlinePaymentRow(store: Store, payment: OnlinePayment): OnlinePaymentRow {
  const { id, paySource, payType, info } = payment
  return { ...paymentRow(store, payment), writeoffId: id, paySource, payType, info }
}

/**
 * Unlike paymentRow, this takes name and sex from the child as entered, even when the student is
 * known.
 */
export function writeoffData(store: Store, payment: OnlinePayment): WriteoffData {
  const { enrollId, child, parent, payType, classIds, chargeId } = payment
  const { date, handmanId } = store.cashFlow.get(payment.cashFlowId)!
  // If the course isn't found, its four fields are left undefined. Class ids and the charge id are
  // likewise checked against the store, so an id without a record doesn't get through.
  const course = store.courses.get(payment.courseId)
  return {
    enrollId,
    stuName: child.name,
    stuSex: sexText(child.sex),
    age: child.age,
    fmRole: parent.role,
    fmPhone: parent.phone,
    fmName: parent.name,
    fmRemarks: parent.remarks,
    entryDate: date,
    payType,
    salesmen: aliasOf(store, handmanId),
    salesmenId: handmanId,
    teachId: handmanId,
    courseId: course?.id,
    courseName: course?.name,
    model: course?.courseType,
    payPricestandardId: course?.spendId,
    classIdList: classIds?.filter((id) => store.classes.get(id)),
    chargeId: store.charges.get(chargeId)?.id,
  }
}
