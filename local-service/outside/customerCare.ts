/*
 * Lets the platform answer complaints and shows the questions users typed. The form hands a
 * complaint's id and a reply to the handler, which writes the text onto the stored record. That
 * text doubles as the state: a complaint without a reply counts as open.
 */
import { Refused } from '../context'
import type { Id } from '../records'
import { choicesOf, form, list, type People } from '../sections'
import type { Service } from '../service'

export function answerComplaint({ store }: Service, { id, reply }: { id: Id; reply: string }) {
  const complaint = store.complaints.get(id)
  if (!complaint) throw new Refused('该投诉建议不存在')
  // An empty reply would leave the complaint open, and one of spaces alone would count as answered
  // while saying nothing.
  if (!reply.trim()) throw new Refused('请填写回复')
  complaint.reply = reply
  return '已回复'
}

export default {
  side: '平台',
  title: '客服',
  sections({ store }) {
    const phoneOf = (userId: Id) => store.users.get(userId)?.phone
    // The spread copies the records, so reversing them for display leaves the stored order alone.
    const complaints = [...store.complaints].reverse()
    const open = complaints.filter(({ reply }) => !reply)
    const answering = form(
      '回复投诉建议',
      {
        id: { label: '待回复', choices: choicesOf(open, ({ content }) => content.slice(0, 30)) },
        reply: { label: '回复内容', type: 'lines' },
      },
      { 回复: answerComplaint },
    )
    return [
      ...(open.length ? [answering] : []),
      list(
        '投诉建议',
        complaints.map(({ userId, content, reply }) => ({
          text: content,
          note: `${phoneOf(userId)} ${reply}`,
          value: reply ? '已回复' : '待回复',
        })),
        '暂无投诉建议',
      ),
      list(
        '在线客服收到的问题',
        Array.from(store.typedQuestions, ({ userId, content }) => ({ text: content, note: phoneOf(userId) })).reverse(),
        '暂无提问',
      ),
    ]
  },
} satisfies People
