/*
 * Serves a teacher's inbox: listing messages, marking or deleting them, opening them, and
 * answering the two kinds that ask for a decision. A single message is reached through ownMessage
 * and a list through inboxOf with the caller's membership, so both stay within what the caller
 * received. Changes are stored by adding a copy under the same id.
 */
import type { ReceivedOf } from '#contracts/index'
import { dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Id, Message } from '../../records'
import { messageBody, messageHead, messageRow, remindersOf } from '../../rows/messages'
import { sentNotice } from '../../rows/notices'
import { inboxOf } from '../../rules/notices/messages'
import { ownNotice } from '../../rules/notices/notices'
import { placesOf } from '../../rules/staff/members'
import { admit, closeRequests, tellOfMembership } from '../../rules/staff/membership'
import { managerTags } from '../../rules/staff/rights'
import { attendedHour, markableEntry } from '../../rules/teaching/attendance'

/** A message that was sent to the caller, and the institution that it belongs to. */
function ownMessage({ store, teacher }: Context, id: Id) {
  const message = store.messages.get(id)
  // The caller may have places in several institutions, so the message is matched against all of
  // them, and the matching place tells which institution it belongs to. An unknown message,
  // someone else's and a deleted one are refused alike.
  const member = placesOf(store, teacher).find((place) => place.id === message?.orgTeacherId)
  if (!member || !message || message.isDeleted) throw new Refused('该消息不存在或已被删除')
  return { message, orgId: member.orgId }
}

function changeChosen(
  { orgId, noticeType, ids, isAll }: ReceivedOf<'/notification/deleteTongzhiNews'>,
  { store, memberOf }: Context,
  change: Partial<Message>,
) {
  // Walks the caller's inbox rather than the sent ids, so ids from elsewhere have no effect. With
  // isAll the ids don't matter, but noticeType still limits the change.
  for (const message of inboxOf(store, memberOf(orgId), noticeType)) {
    if (isAll || ids.includes(message.id)) store.messages.add({ ...message, ...change })
  }
  return { result: true }
}

export default {
  getNoticesList({ orgId, noticeType, page, num }, { store, memberOf }) {
    const all = inboxOf(store, memberOf(orgId), noticeType)
    // Pages count from 1, and totalNum is the length before the cut.
    return { notices: all.slice((page - 1) * num, page * num).map(messageRow), totalNum: all.length }
  },

  setTongZhiNewsRead: (sent, context) => changeChosen(sent, context, { isRead: true }),
  deleteTongzhiNews: (sent, context) => changeChosen(sent, context, { isDeleted: true }),

  getNewsDetails(asked, context) {
    const { store, now } = context
    // With a flag the id is that of a notice, not of a message, and the answer is the notice as
    // its sender sees it; nothing is marked as read.
    if ('flag' in asked) return sentNotice(store, ownNotice(context, asked.orgId, asked.id))
    const { message } = ownMessage(context, asked.id)
    const detail = { ...messageHead(message), ...messageBody(store, message, dateToStr(now)) }
    // Comes after the detail is built, so a message whose body can't be put together stays unread.
    store.messages.add({ ...message, isRead: true })
    return detail
  },

  getNewsListDetails({ id }, context) {
    const { store, now } = context
    const { message } = ownMessage(context, id)
    if (message.body.type !== '考勤提醒类') throw new Refused('该消息不是考勤提醒')
    store.messages.add({ ...message, isRead: true })
    return { ...messageHead(message), kaoQinList: remindersOf(store, message.body.classhourIds, dateToStr(now)) }
  },

  /** A teacher who is accepted has no rights until a manager gives them. */
  newsDetailsIs({ id, type }, context) {
    const { store } = context
    const { message, orgId } = ownMessage(context, id)
    const { body } = message
    if (body.type !== '同意类') throw new Refused('该消息无需处理')
    context.requireTag(orgId, ...managerTags)
    // A refused request holds false, which is also an answer, so the test is for undefined and not
    // for a falsy value.
    if (body.isAgreed !== undefined) throw new Refused('该申请已被处理')
    const teacher = store.teachers.get(body.teacherId)
    const isAgreed = type === 1
    // A request from a deleted account can't be accepted, but it can still be refused.
    if (isAgreed && !teacher) throw new Refused('该老师的账号已注销')

    // Closes the request before looking at the teacher again, so refusing a deleted account
    // settles it too; there is just nobody left to tell.
    closeRequests(store, orgId, body.teacherId, isAgreed)
    if (!teacher) return true
    if (isAgreed) admit(store, orgId, teacher)
    tellOfMembership(store, orgId, teacher, isAgreed ? 'accepted' : 'refused')
    return true
  },

  /** The plan shows in the attendance as what the parents have said; no hours are taken by it. */
  newsDetailsLeaveOrder({ id, type }, context) {
    const { store } = context
    const { body } = ownMessage(context, id).message
    if (body.type !== '请假出勤类') throw new Refused('该消息无需处理')
    const [hour] = attendedHour(context, body.classhourId)
    // Picks out the entry of the student whom the message is about, within the lesson that it
    // names.
    const entry = markableEntry(store, hour, ({ enrollId }) => enrollId === body.enrollId)
    if (entry.state !== '未处理') throw new Refused('该课时已考勤')
    // Only parentAnswer changes and the state stays 未处理, so the attendance can still be marked.
    // Type 2 means that the student comes; any other type is kept as not coming.
    store.studentAttendance.add({ ...entry, parentAnswer: { comes: type === 2, reason: '' } })
    return { result: true }
  },
} satisfies Actions<'notification'>
