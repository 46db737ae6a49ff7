import { detailStates } from '@/records/message'
import { sendPush } from '../../push'
import type { Id, Message, OrgTeacher } from '../../records'
import type { Store } from '../../store'
import { heldTags } from '../staff/rights'
import { isMuted } from './newsSetUp'

/** In the order in which they are listed. */
export const messageCategories = [
  '系统通知',
  '机构通知',
  '家长缴费',
  '考勤提醒',
  '家长请假',
  '费用预警',
  '线上预约',
  '课程通知',
  '课后作业',
  '营销活动',
  '费用提醒',
  '费用登记',
] as const

export type NewMessage = Pick<Message, 'category' | 'title' | 'text' | 'body' | 'sourceId'>

/** The members of an institution who hold one of the tags. */
export const holdersOf = (store: Store, orgId: Id, ...tags: string[]): Id[] =>
  store.orgTeachers
    .where('orgId', orgId)
    .filter((member) => heldTags(member).some((tag) => tags.includes(tag)))
    .map(({ id }) => id)

/** Puts a message into the centre of each member who is named and still works there, once, and pushes it to them. */
export function sendMessage(
  { store, now }: { store: Store; now: Date },
  to: readonly (Id | undefined)[],
  message: NewMessage,
): void {
  for (const orgTeacherId of new Set(to)) {
    const member = store.orgTeachers.get(orgTeacherId)
    if (!member || member.isDismissed) continue
    const { id } = store.messages.add({ ...message, orgTeacherId: member.id, sentAt: now.getTime(), isRead: false })
    const userId = store.teachers.get(member.teacherId)?.userId
    const push = { text: `${message.title}：${message.text}`, state: detailStates[message.body.type] }
    if (userId && !isMuted(member, message.category))
      sendPush({ store }, { ...push, userId, orgId: member.orgId, notificationId: id })
  }
}

/** A member's messages of a category, the latest first. */
export const inboxOf = (store: Store, { id }: OrgTeacher, category: string): Message[] =>
  store.messages
    .where('orgTeacherId', id)
    .filter((message) => message.category === category && !message.isDeleted)
    .sort((a, b) => b.sentAt - a.sentAt || b.id - a.id)
