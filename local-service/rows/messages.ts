/*
 * Turns stored messages into a head, a list row and a detail whose shape depends on the message's
 * type. Details are looked up afresh in the store, so attendance, balances and payments show their
 * present state and not that of the sending. Where a charge or an enrollment that the detail rests
 * on is gone, the request is refused with a text for the reader. Plain text that shares a string
 * with markup or separators is escaped first.
 */
import type { ClasshourStudentLabel } from '@/records/classhour'
import type {
  AttendanceReminder,
  DetailState,
  MessageBodies,
  MessageHead,
  MessageRow,
  PaymentProgress,
} from '@/records/message'
import { yuanText } from '@/service/fees/money'
import { momentText } from '@/service/values/days'
import { Refused } from '../context'
import type { Id, Message, MessageBody, OnlinePayment } from '../records'
import { owedOf } from '../rules/fees/chargeStates'
import { balanceOf, entriesOf, isAttendanceDone, leavesOf, renewalOf } from '../rules/fees/ledger'
import { lessonTime } from '../rules/notices/lessonMessages'
import { childText, parentText } from '../rules/notices/moneyMessages'
import { mediaItemsOf } from '../rules/teaching/teaching'
import type { Store } from '../store'
import { classesAmong, selectedClass } from './classSelection'

/**
 * Picks the one member of the body union with the given type, so helpers can read its fields
 * without checking again.
 */
type Body<Type> = Extract<MessageBody, { type: Type }>

/** Names are typed by parents, so nothing in a text may act as markup, or as the bar between its pieces. */
export const asMarkup = (text: string) => text.replace(/[&<>"|]/g, (sign) => `&#${sign.charCodeAt(0)};`)

export const messageHead = ({
  title,
  sentAt,
  category,
}: Pick<Message, 'title' | 'sentAt' | 'category'>): MessageHead => ({
  title,
  time: momentText(sentAt),
  imgUrl: `/storage/static/notification_icon/${category}APP.png`,
})

export function messageRow(message: Message): MessageRow {
  const { id, body, text, isRead } = message
  return { ...messageHead(message), id, type: body.type, content: asMarkup(text), status: isRead ? 1 : 0 }
}

/**
 * An absent or unknown enrollment gives an undefined stuId, so payments not yet tied to a student
 * still yield a row.
 */
const studentKeys = (store: Store, enrollId?: Id) => ({ enrollId, stuId: store.enrollments.get(enrollId)?.stuId })

/**
 * Any state other than 未核销 counts as processed.
 */
const progressOf = (store: Store, { id, state, enrollId }: OnlinePayment): PaymentProgress => ({
  ...studentKeys(store, enrollId),
  writeoffStateId: id,
  processStatus: state !== '未核销',
  writeoffType: state,
})

function chargeOf(store: Store, id: Id) {
  const charge = store.charges.get(id)
  if (!charge) throw new Refused('该费用不存在或已被取消')
  return charge
}

/**
 * Finds the student's entry in the hour; undefined means that the hour is gone or the student is
 * not in it.
 */
function entryOf(store: Store, { classhourId, enrollId }: { classhourId: Id; enrollId: Id }) {
  const hour = store.classHours.get(classhourId)
  return hour && entriesOf(store, hour).find((entry) => entry.enrollId === enrollId)
}

/**
 * Result codes: 0 no answer, 1 the parent says the child is not coming, 2 coming, 3 出勤, 4 请假, 5
 * 旷课.
 */
function planStatus(store: Store, body: Body<'请假出勤类'>): number {
  // A missing entry falls back to 未处理 with no answer, and so ends as 0.
  const { state = '未处理', parentAnswer } = entryOf(store, body) ?? {}
  // Attendance already marked outranks the parent's answer: a child announced as coming but marked
  // 旷课 gives 5, not 2.
  if (state !== '未处理') return { 出勤: 3, 请假: 4, 旷课: 5 }[state]
  if (!parentAnswer) return 0
  return parentAnswer.comes ? 2 : 1
}

function leave(store: Store, body: Body<'家长请假类'>): MessageBodies['FM211ParentLeave'] {
  const { lesson, reason, classhourId, enrollId } = body
  const enrollment = store.enrollments.get(enrollId)
  if (!enrollment) throw new Refused('该学员不存在')
  const entry = entryOf(store, body)
  const { qingJiaLimitNum: limit, yiQingJiaNum: taken } = leavesOf(store, entry?.chargeId, classhourId)
  // The tip appears once the limit is reached: limit 2 with 2 taken shows it, 2 with 1 does not. A
  // negative limit gives no tip, while a limit of 0 gives it at once.
  const tip = limit >= 0 && taken >= limit ? `该学员可请假${limit}次，已请假${taken}次` : undefined
  return {
    ...lesson,
    reason,
    tip,
    classhourId,
    enrollId,
    stuId: enrollment.stuId,
    label: entry?.label as ClasshourStudentLabel | undefined,
  }
}

/** The class hours whose attendance is still open; a teacher has until the end of the day for it. */
export const remindersOf = (store: Store, classhourIds: Id[], today: string): AttendanceReminder[] =>
  classhourIds
    .flatMap((id) => store.classHours.get(id) ?? [])
    .filter((hour) => hour.state === '正常' && !isAttendanceDone(store, hour))
    .map((hour) => ({
      classId: hour.classId,
      classhourId: hour.id,
      isOvertime: hour.date < today,
      content: `${store.classes.get(hour.classId)!.name} ${lessonTime(hour)} 尚未完成考勤`,
    }))

function parentsPay(store: Store, body: Body<'家长缴费类'>, content: string): MessageBodies['FM211ParentsPay'] {
  const charge = chargeOf(store, body.chargeId)
  const common = { content, spendId: charge.id, enrollId: charge.enrollId, spendName: charge.name }
  const amount = yuanText(body.cents)
  // A renewal reports the amount as the new price, with the hours bought if there are any, and
  // counts as confirmed once a renewal of the charge is found.
  if (body.isRenewal) {
    const payClassHour = charge.buyHours ? String(charge.buyHours) : undefined
    return { ...common, renewPrice: amount, payClassHour, isConfirmOrder: renewalOf(store, charge) !== undefined }
  }
  // Here the message's own amount is what was paid back, while price and remaining debt are read
  // from the charge as it is now.
  const [price, payBalancePrice] = [yuanText(charge.priceCents), yuanText(owedOf(store, charge))]
  return { ...common, price, payBalancePrice, payBackPrice: amount, date: charge.endDate }
}

/** What a message's detail holds beside its head, as things stand now. */
export function messageBody(store: Store, message: Message, today: string): MessageBodies[DetailState] {
  const { id, body, text: content } = message
  // The type of the body selects the branch and also narrows its fields, so a new message type
  // needs its own case here.
  switch (body.type) {
    case '文字展示类':
      return { content: body.html ?? asMarkup(content) }
    case '同意类':
      // Three answers are kept apart: undefined gives 0, agreed 1, declined 2. A plain truth test
      // would merge the first and the last.
      return { content, status: body.isAgreed === undefined ? 0 : body.isAgreed ? 1 : 2 }
    case '请假出勤类':
      return { content: body.lesson, status: planStatus(store, body) }
    case '家长请假类':
      return leave(store, body)
    case '查看类': {
      const { link, lesson } = body
      const pieces = lesson ? [content, lesson.stuName] : [content]
      // Each piece is escaped before joining, so a bar inside a text becomes "&#124;" and the one
      // added here remains the sole separator.
      return { id, ...link, ...lesson, uploadDate: messageHead(message).time, content: pieces.map(asMarkup).join('|') }
    }
    case '图片展示类':
    case '费用预警类': {
      const charge = chargeOf(store, body.chargeId)
      const { left, beyondCount } = balanceOf(store, charge)
      // Hours used beyond the charge are subtracted, so 0 left with 2 beyond reads "-2课时". A
      // charge by time has no count to show.
      const remainClasshourNum = charge.type === '按时间缴费' ? '不限课时' : `${left - beyondCount}课时`
      return { content, remainClasshourNum, date: charge.endDate || '无期限' }
    }
    case '多媒体消息类':
      return { content, links: body.links, medias: mediaItemsOf(store, body.mediaIds) }
    case '考勤提醒类':
      return { kaoQinList: remindersOf(store, body.classhourIds, today) }
    case '多行文本类':
      return { contents: body.contents }
    case '家长缴费类':
      return parentsPay(store, body, content)
    case '费用登记类':
      return body.fee
    case '扫码付款类': {
      // The payment and its cash flow entry are both asserted; child and parent texts come from
      // the payment itself, not from student records.
      const payment = store.onlinePayments.get(body.paymentId)!
      const { cents, type: feeType } = store.cashFlow.get(payment.cashFlowId)!
      const { child, parent } = payment
      const who = { stuInfoMation: childText(child), parentInfo: parentText(parent), remarks: parent.remarks }
      return { ...progressOf(store, payment), ...who, payPrice: yuanText(cents), feeType }
    }
    case '选班预约缴费类': {
      const payment = store.onlinePayments.get(body.paymentId)
      // A booking may have no payment to be found; then just the student's keys are given and the
      // progress fields are absent.
      const progress = payment ? progressOf(store, payment) : studentKeys(store, body.enrollId)
      return {
        ...progress,
        infoList: body.infoList,
        selCLassList: classesAmong(store, body.classIds).map(selectedClass),
      }
    }
  }
}
