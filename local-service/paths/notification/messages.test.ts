/*
 * Tests messages through the running service: who may read or delete one, how its text is escaped,
 * and when attendance triggers a charge warning. Each test opens its own service from the seed,
 * changes the store directly to set the scene, and then sends requests as one of the numbered
 * accounts.
 */
import { expect, test } from 'vitest'
import { lastMessage, memberNo } from '../../../test/schools/messages'
import { expectedIn } from '../../rules/fees/ledger'
import { sendMessage } from '../../rules/notices/messages'
import { seed } from '../../seed'
import { Service } from '../../service'

function openService() {
  const service = new Service({ seed })
  const { store } = service
  // Signs the account in anew for each request and hands back only the body, so a refusal shows up
  // as an errorMsg there.
  async function ask(account: 1 | 2 | 3 | 4, path: string, params: object) {
    const ticket = service.signIn(store.users.find(({ phone }) => phone === memberNo(store, account).phone)!)
    return (await service.answer(path, params, ticket))!.body
  }
  return { service, store, ask }
}

test('a message is its recipient’s alone, and what parents have typed is no markup', async () => {
  const { service, store, ask } = openService()
  const { id: to, orgId } = memberNo(store, 1)
  const message = { category: '系统通知', title: '', text: '<img>|', body: { type: '文字展示类' } } as const
  // The same recipient twice and an undefined one must together lead to a single message.
  sendMessage({ store, now: service.now() }, [to, to, undefined], message)
  expect(store.messages.filter(({ text }) => text === '<img>|')).toHaveLength(1)
  const { id } = lastMessage(store, '文字展示类')

  expect(await ask(3, '/notification/getNewsDetails', { id })).toMatchObject({ errorMsg: '该消息不存在或已被删除' })
  // Account 3 deletes with isAll and names the message too, yet that reaches only its own inbox:
  // account 1 can still open the message afterwards.
  await ask(3, '/notification/deleteTongzhiNews', { orgId, noticeType: '系统通知', ids: [id], isAll: true })
  expect(await ask(1, '/notification/getNewsDetails', { id })).toMatchObject({ content: '&#60;img&#62;&#124;' })
})

test('the mark that brings a charge near its end warns the managers', async () => {
  const { store, ask } = openService()
  const { id: teacherId, orgId } = memberNo(store, 1)
  // Needs a seeded entry on this day that is still 未处理 and paid by the lesson hour; without one
  // the destructuring fails.
  const [{ classhourId, enrollId, chargeId }] = store.classHours
    .where('date', '2026/12/16')
    .filter(({ classId }) => store.classes.get(classId)!.orgId === orgId)
    .flatMap((hour) => expectedIn(store, hour))
    .filter((entry) => entry.state === '未处理' && store.charges.get(entry.chargeId)?.type === '按课时缴费')
  const charge = store.charges.get(chargeId)!
  const used = store.studentAttendance.where('chargeId', charge.id).reduce((sum, { hours }) => sum + hours, 0)
  // Leaves exactly 4 hours: with 10 used, buyHours becomes 14. Gifts, history and the end date are
  // cleared so that nothing but the hours can bring the charge near its end.
  store.charges.add({ ...charge, buyHours: used + 4, giveHours: 0, historyHours: 0, endDate: '' })
  const before = lastMessage(store, '费用预警类')

  const { stuId } = store.enrollments.get(enrollId)!
  await ask(1, '/jiaowu/updateKaoQin', { classhourId, enrollId, stuId, teacherId, state: '请假' })
  // toBe compares identity, so this shows that marking 请假 sent no newer warning. The same entry
  // marked 出勤 then does.
  expect(lastMessage(store, '费用预警类')).toBe(before)
  await ask(1, '/jiaowu/updateKaoQin', { classhourId, enrollId, stuId, teacherId, state: '出勤' })
  expect(lastMessage(store, '费用预警类')).toMatchObject({ title: '费用即将到期', body: { chargeId }, isRead: false })
})
