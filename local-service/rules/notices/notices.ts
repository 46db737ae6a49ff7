/*
 * Sends an institution's notices to families and teachers, and finds them again for their sender.
 * The two audiences are kept differently: families stand inside the notice with a read mark each,
 * while teachers get messages of their own in the message centre. Those copies carry the notice's
 * id as sourceId, which is how teacherCopiesOf gets from a notice to them.
 */
import { senderTags } from '@/records/noticeCategory'
import { type Context, Refused } from '../../context'
import type { Id, Notice } from '../../records'
import type { Store } from '../../store'
import { sendMessage } from './messages'

export const senderOf = ({ requireTag }: Context, orgId: Id) => requireTag(orgId, ...senderTags)

export const titleOf = ({ subject }: Notice) => subject || '机构通知'

/** Stores a notice, and puts it into the message centre of each of the teachers. */
export function sendNotice(
  desk: { store: Store; now: Date },
  written: Omit<Notice, 'id' | 'sentAt' | 'families'>,
  to: { teacherIds: Id[]; enrollIds: Id[] },
): Notice {
  // The ids 7, 7, 9 give two families, so a student who was picked twice has one read mark.
  const families = [...new Set(to.enrollIds)].map((enrollId) => ({ enrollId, isRead: false }))
  // Stored before the messages go out, because they need the id that it gets here.
  const notice = desk.store.notices.add({ ...written, sentAt: desk.now.getTime(), families })
  const { id: sourceId, article: text, links, mediaIds } = notice
  const body = { type: '多媒体消息类' as const, links, mediaIds }
  sendMessage(desk, to.teacherIds, { category: '机构通知', title: titleOf(notice), text, body, sourceId })
  return notice
}

/** A notice that the caller has sent. */
export function ownNotice(context: Context, orgId: Id, id: Id): Notice {
  const sender = senderOf(context, orgId)
  const notice = context.store.notices.get(id)
  // An unknown id gives undefined, which differs from the sender's id too, so it meets the same
  // refusal as a colleague's notice.
  if (notice?.senderId !== sender.id) throw new Refused('该通知不存在')
  return notice
}

export const teacherCopiesOf = (store: Store, { id }: Notice) =>
  store.messages.where('sourceId', id).filter(({ body }) => body.type === '多媒体消息类')

/** Without those whose student was deleted since. */
export const familiesOf = (store: Store, { families }: Notice) =>
  families.filter(({ enrollId }) => store.enrollments.get(enrollId))
