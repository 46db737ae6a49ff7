/*
 * Shows who has chosen a class and what a payer is still waiting to be placed in. Online payments
 * become students with a price, while places chosen on an existing charge become students with the
 * moment of choice. A selectable class extends the ordinary class row with these lists, and a
 * waiting selection matches the payment to a price pack to find hours and validity.
 */
import type { PayingStudent, SelectableClass, SelectedStudent, WaitingSelection } from '@/records/classSelection'
import type { SelectedClass } from '@/records/message'
import type { WriteoffState } from '@/records/onlinePayment'
import { toCents } from '@/service/fees/money'
import { momentText } from '@/service/values/days'
import type { Class, Id, OnlinePayment } from '../records'
import { paidSelections } from '../rules/classes/classSelection'
import { placesIn } from '../rules/classes/classStudents'
import { lessonsOf, lessonText } from '../rules/classes/schedule'
import { ageOn } from '../rules/students/birthdays'
import { sexText } from '../rules/students/students'
import { studentOf } from '../rules/teaching/works'
import type { Store } from '../store'
import { classRow } from './classes'
import { paymentRow } from './onlinePayments'

/** Without those that were deleted since. */
export const classesAmong = (store: Store, ids: Id[] = []) => ids.flatMap((id) => store.classes.get(id) ?? [])

/**
 * Each weekly slot stays one entry, with its days joined into one text, so a slot held on two days
 * is not split.
 */
export const selectedClass = ({ name, courseTimes }: Class): SelectedClass => ({
  name,
  dateTime: courseTimes.map(({ startTime, endTime, week }) => ({
    time: `${startTime}-${endTime}`,
    weekDay: week.map((day) => `周${day}`).join('、 '),
  })),
})

/**
 * The age is the one given for the child with the payment, not one worked out from a birthday. The
 * price is made a text here, and waitingSelection turns it back into cents.
 */
function payingStudent(store: Store, payment: OnlinePayment): PayingStudent {
  const { name, sex, payDate, money } = paymentRow(store, payment)
  return { name, sex, age: payment.child.age, dateTime: payDate, writeoffId: payment.id, price: String(money) }
}

/**
 * Here the age is reckoned from the student's birthday as of today, and the date is the moment the
 * class was chosen.
 */
function selectedOnCharge(store: Store, enrollId: Id, at: number, today: string): SelectedStudent {
  const { name, sex, birthday } = studentOf(store, { enrollId })
  return { name, sex: sexText(sex), age: ageOn(birthday, today), dateTime: momentText(at) }
}

export function selectableClass(store: Store, ownClass: Class, today: string): SelectableClass {
  // A class without a size of its own takes the course's stuNum, so the course must exist in that
  // case.
  const { id, orgId, courseId, classModel, fullClassNum } = ownClass
  // Serves two lists: everyone with a place, and those among them with a selectedAt, who chose the
  // class on a charge.
  const places = placesIn(store, id, today)
  // Filters the organisation's paid selections by write-off state and by this class. A payment
  // that lists several classes shows up under each of them, and one without classIds under none.
  const paid = (wanted: WriteoffState) =>
    paidSelections(store, orgId)
      .filter(({ state, classIds }) => state === wanted && classIds?.includes(id))
      .map((payment) => payingStudent(store, payment))
  return {
    ...classRow(store, ownClass, today),
    stuNum: fullClassNum ?? store.courses.get(courseId)!.stuNum,
    classModel,
    classhourList: classModel === '按日期排课' ? lessonsOf(store, ownClass).map(lessonText) : [],
    stuList: places.map((place) => ({ id: studentOf(store, place).id })),
    noWriteoffStuList: paid('未核销'),
    manualWriteoffStuList: paid('手动核销'),
    signWriteoffStuList: paid('标记核销'),
    noneedWriteoffStuList: places.flatMap(({ enrollId, selectedAt }) =>
      selectedAt ? selectedOnCharge(store, enrollId, selectedAt, today) : [],
    ),
  }
}

/** Hours and validity are those of the course's pack that costs what was paid, if there is one. */
export function waitingSelection(store: Store, payment: OnlinePayment): WaitingSelection {
  const student = payingStudent(store, payment)
  // The course may be gone; packs and pack are then undefined, and hours, validity and course name
  // fall back to empty texts.
  const course = store.courses.get(payment.courseId)
  const packs = store.priceStandards.get(course?.spendId)?.pricePack
  // Both prices are brought to cents before comparing, since one comes from the pack and the other
  // is a text. If two packs cost the same, the first one is taken.
  const pack = packs?.find(({ price }) => toCents(price) === toCents(student.price))
  // Hours are bought plus given ones; a pack without a buyNum, or with zero, shows an empty text
  // instead of a sum.
  return {
    ...student,
    classhourNum: pack?.buyNum ? pack.buyNum + pack.giveNum : '',
    validTime: pack?.validTime ?? '',
    time: payment.paidAt,
    courseName: course?.name ?? '',
    selClassList: classesAmong(store, payment.classIds).map((each) => ({
      name: each.name,
      age: each.age.join('-'),
      dateTime: selectedClass(each)
        .dateTime.map(({ time, weekDay }) => `${time} ${weekDay}`)
        .join('|'),
    })),
  }
}
