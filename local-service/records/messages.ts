import type { MessageLink, StudentLesson, TrialFee } from '@/records/message'
import type { messageCategories } from '../rules/notices/messages'
import type { Id } from './id'

export type MessageCategory = (typeof messageCategories)[number]

/** What a message is about. Whatever can change afterwards is named by its id, and read when the message is opened. */
export type MessageBody =
  /** `html` is shown in place of the text. */
  | { type: '文字展示类'; html?: string }
  /** A teacher asks to join; the first answer holds for all who were asked. */
  | { type: '同意类'; teacherId: Id; isAgreed?: boolean }
  | { type: '请假出勤类'; lesson: StudentLesson; classhourId: Id; enrollId: Id }
  | { type: '家长请假类'; lesson: StudentLesson; classhourId: Id; enrollId: Id; reason: string }
  | { type: '查看类'; link: MessageLink; lesson?: StudentLesson }
  | { type: '图片展示类' | '费用预警类'; chargeId: Id }
  | { type: '多媒体消息类'; links: string[]; mediaIds: Id[] }
  | { type: '考勤提醒类'; classhourIds: Id[] }
  | { type: '多行文本类'; contents: string[] }
  /** A parent has paid the rest of a charge, or has ordered its renewal. */
  | { type: '家长缴费类'; chargeId: Id; enrollId: Id; cents: number; isRenewal: boolean }
  | { type: '费用登记类'; fee: TrialFee }
  | { type: '扫码付款类'; paymentId: Id }
  /** The title says what happened, `infoList` the rest; `paymentId` is the online payment to write off. */
  | { type: '选班预约缴费类'; infoList: Record<string, string>; enrollId?: Id; paymentId?: Id; classIds?: Id[] }

/** One recipient's copy of a message. */
export interface Message {
  id: Id
  /** The recipient. */
  orgTeacherId: Id
  category: MessageCategory
  title: string
  /** Plain text. */
  text: string
  body: MessageBody
  /** The record that it was sent for, such as a notice: the same in all copies. */
  sourceId?: Id
  /** Milliseconds. */
  sentAt: number
  isRead: boolean
  /** Its recipient no longer sees it; the sender still learns whether it was read. */
  isDeleted?: boolean
}
