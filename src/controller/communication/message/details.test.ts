/*
 * Opens messages of the sample school on their screens and follows where each leads: to a
 * decision, an attendance mark, a renewal or a write-off. Parents act through the service's own
 * functions, and the effects are checked on the screen, in the requests sent and in the store.
 * Several tests change the store between two openings of a message, to see the screen follow the
 * new state. The last test needs no app and checks how rows are divided into blocks.
 */
import { expect, test, vi } from 'vitest'
import { askForLeave } from '#service/outside/parentsBeforeClass'
import { payCode, payCourse, payRenewal } from '#service/outside/payingParents'
import type { Message } from '#service/records/index'
import { expectedIn } from '#service/rules/fees/ledger'
import { studentOf } from '#service/rules/teaching/works'
import { detailStates, type MessageType } from '@/records/message'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../../test/app/openApp'
import { lastMessage, memberNo } from '../../../../test/schools/messages'
import { paymentBlocks } from './paymentBlocks'

async function openSchool() {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  // Takes the last message of a type, narrowed by isMeant where a type has several kinds, and
  // opens it on the screen that detailStates gives for it. The returned message is the one from
  // the store, so a test can read its body or change it.
  async function open(type: MessageType, isMeant?: (message: Message) => boolean) {
    const message = lastMessage(store, type, isMeant)
    await app.go(detailStates[type], { id: message.id })
    return message
  }
  return { app, store, open }
}

test('the sample school has a message of every type, and each is read by being shown', async () => {
  const { app, store, open } = await openSchool()
  // Typed as a full Record, so a new message type doesn't compile until it gets a text here.
  const shown: Record<MessageType, string> = {
    文字展示类: '通知详情',
    同意类: '申请加入',
    请假出勤类: '学员名称：',
    查看类: '课时时间：',
    图片展示类: '账户余额：',
    多媒体消息类: '通知详情',
    考勤提醒类: '尚未完成考勤',
    多行文本类: '拼音首字母',
    费用预警类: '截止时间：',
    家长缴费类: '费用名称：',
    家长请假类: '事由：',
    费用登记类: '试课金额：',
    扫码付款类: '支付金额：',
    选班预约缴费类: '缴费金额：',
  }
  for (const [type, text] of Object.entries(shown) as [MessageType, string][]) {
    const { id, title } = await open(type)
    expect(app.text()).toContain(title)
    expect(app.text()).toContain(text)
    // Nothing but the opening of the message has marked it as read.
    expect(store.messages.get(id)!.isRead).toBe(true)
    await app.back()
  }
})

test('a parent’s leave for tomorrow comes from the home tile into the attendance', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  // With all older messages read, the parent's request is the only new one, and the count of 1
  // below is certain.
  for (const message of store.messages) message.isRead = true
  // The hour must belong to the user's own school and expect at least one student, or there is
  // nobody to ask leave for.
  const hour = store.classHours
    .where('date', '2026/12/17')
    .find((each) => store.classes.get(each.classId)!.orgId === getLogin.orgId && expectedIn(store, each).length)!
  const [{ enrollId }] = expectedIn(store, hour)
  askForLeave(app.service, { place: `${hour.id}/${enrollId}`, reason: '发烧' })

  await app.go('my.homePage')
  expect(app.text()).toContain('新消息')
  await app.tap('通知提醒')
  expect(app.text()).toMatch(/家长请假 ?您有1条新消息/)
  await app.tap('家长请假')
  await app.tap(`${studentOf(store, { enrollId }).name}的家长请假`)
  expect(app.text()).toContain('发烧')
  // The lesson is on a later day, so an absence can't be recorded yet.
  expect(app.text()).not.toContain('设为旷课')
  await app.tap('设为请假')
  expect(app.text()).toContain('设置请假成功。')
  expect(expectedIn(store, hour).find((each) => each.enrollId === enrollId)!.state).toBe('请假')
  // Closes the alert, then goes back from the message to the list and from there to the overview,
  // whose count must have gone down.
  for (const step of ['确定', '返回', '返回']) await app.tap(step)
  expect(app.text()).toMatch(/家长请假 ?暂无最新消息/)
})

test('a request for leave that names no class hour can still be decided', async () => {
  const { app } = await openSchool()
  // Only the next reply is replaced. Its empty classhours hold no day to compare, and isAhead must
  // then come out false, so that both buttons are offered.
  vi.spyOn(app.service, 'answer').mockResolvedValueOnce({ status: 200, body: { stuName: '白晨曦', classhours: '' } })
  await app.go('FM211ParentLeave', { id: 1 })
  expect(app.text()).toMatch(/白晨曦.*设为请假 ?设为旷课/)
})

test('a teacher who is accepted becomes a member, once', async () => {
  const { app, store, open } = await openSchool()
  const { id } = await open('同意类')
  await app.tap('同意')
  expect(app.text()).toContain('已同意!')
  await app.tap('确定')
  expect(app.screen()).toBe('blank')
  // The new member belongs to the school but has no role yet.
  expect(store.orgTeachers.filter(({ name }) => name === '沈雨桐')).toMatchObject([{ orgId: getLogin.orgId, tags: [] }])
  await app.go('FM211B', { id })
  expect(app.text()).not.toContain('拒绝')
  // Asks the service directly, past the screen that no longer has the buttons: a second decision
  // must be refused there too.
  const again = await app.service.answer('/notification/newsDetailsIs', { id, type: 0 }, getLogin.ticket)
  expect(again!.body).toMatchObject({ errorMsg: '该申请已被处理' })
})

test('a teacher who is refused stays outside', async () => {
  const { app, store, open } = await openSchool()
  const { id } = await open('同意类')
  await app.tap('拒绝')
  expect(app.text()).toContain('已拒绝!')
  // The refusal goes out as type 0, which must not be dropped as an empty value.
  expect(app.sent('/notification/newsDetailsIs')).toEqual([{ id, type: 0 }])
  expect(store.orgTeachers.filter(({ name }) => name === '沈雨桐')).toEqual([])
})

test('a plan for a class hour is marked, and gives way to its attendance', async () => {
  const { app, store, open } = await openSchool()
  await open('请假出勤类')
  for (const step of ['提前请假', '确定']) await app.tap(step)
  const { body } = await open('请假出勤类')
  // The plan already stands when the message is opened again, so this tap sends nothing and the
  // count of requests stays at 1.
  await app.tap('提前请假')
  expect(app.sent('/notification/newsDetailsLeaveOrder')).toHaveLength(1)
  // Narrows the body to its type, so that the fields below can be read; it also stops the test if
  // the wrong message was found.
  if (body.type !== '请假出勤类') throw new Error(body.type)
  const entry = store.studentAttendance
    .where('classhourId', body.classhourId)
    .find((each) => each.enrollId === body.enrollId)!
  // The copy keeps the id of the entry and so stands for the same student's attendance, now
  // recorded as an absence.
  store.studentAttendance.add({ ...entry, state: '旷课' })
  await open('请假出勤类')
  expect(app.text()).toContain('旷课（已消课）')
})

test('a reminder leads academic staff to the workspace; a teacher can be too late', async () => {
  const { app, store, open } = await openSchool()
  const { body } = await open('考勤提醒类')
  await app.tap('查看')
  expect(app.screen()).toBe('jiaowuKaoQin')
  if (body.type !== '考勤提醒类') throw new Error(body.type)
  expect(body.classhourIds).toContain(app.inputs().classhourid)
  // Moves the hours to an earlier day, which puts them past the teacher's time.
  for (const id of body.classhourIds) store.classHours.add({ ...store.classHours.get(id)!, date: '2026/12/15' })
  await open('考勤提醒类')
  // The role changes while the message is open, and the offer has to follow: the same overdue hour
  // that academic staff may still view is 超时 for a teacher.
  getLogin.roleList = { jiaoxue_tag: true } as typeof getLogin.roleList
  await app.settle()
  expect([app.text().includes('超时'), app.text().includes('查看')]).toEqual([true, false])
})

test('a message opens the screen that it names', async () => {
  const { app, open } = await openSchool()
  // Messages of this type lead to different screens, so the title picks the one about an
  // evaluation.
  await open('查看类', ({ title }) => title === '家长评价')
  await app.tap('查看')
  expect([app.screen(), app.inputs()]).toMatchObject([
    'evaluationInfo',
    { noticesRemindsType: 2, stuId: expect.any(Number) },
  ])
})

test('an order is confirmed by the renewal, and can’t be confirmed again', async () => {
  const { app, store, open } = await openSchool()
  await open('家长缴费类', ({ title }) => title === '家长续费订单')
  await app.tap('确认订单')
  expect([app.screen(), app.inputs().isRenewal]).toEqual(['TU43Renew', true])
  const charge = store.charges.get(app.inputs().chargeId)!
  // Without its id the copy becomes a charge of its own. Its renewsId points to the order, which
  // thereby counts as confirmed.
  store.charges.add({ ...charge, id: undefined, renewsId: charge.id })
  await app.go('blank')
  await open('家长缴费类', ({ title }) => title === '家长续费订单')
  await app.tap('查看')
  // The same message now leads to the student's page instead of the renewal.
  expect(app.inputs()).toMatchObject({ enrollId: charge.enrollId, tabindex: 4 })
})

test('a payment by code is written off from its message, which ends on the list', async () => {
  const { app, store } = await openSchool()
  // A code without a fixed amount is chosen, so that the 300 yuan are the parent's own entry. The
  // name contains a tag and must arrive character for character.
  payCode(app.service, { codeId: store.payCodes.find(({ cents }) => !cents)!.id, name: '<b>小明', yuan: 300 })
  await app.go('newsList', { noticeType: '家长缴费' })
  // The message is opened from the list, not directly, so that the list lies beneath it in the
  // history.
  document.querySelector<HTMLElement>('time')!.click()
  await app.settle()
  for (const step of ['去核销', '缴纳其他费用']) await app.tap(step)
  expect(app.inputs().writeoffInfo).toMatchObject({ money: '300.00', type: '收款码支付', stuName: '<b>小明' })
  // Answers in place of the fee screen, as if the write-off were done there. The message must then
  // close as well and leave the list on top.
  await app.answer('payOtherSpendProcess', { writeoffState: '手动核销', name: '小明', enrollId: 1 })
  expect(app.history()).toEqual(['blank', 'newsList'])
})

test('a paid selection shows its class and offers its own write-offs, until it is marked as written off', async () => {
  const { app, store, open } = await openSchool()
  const chosen = store.classes.where('orgId', memberNo(store, 1).orgId)[0]
  payCourse(app.service, { classId: chosen.id, yuan: 880 })
  const { body } = await open('选班预约缴费类')
  if (body.type !== '选班预约缴费类') throw new Error(body.type)
  expect(app.text()).toContain(chosen.name)
  // Changes the stored message itself, so the next opening shows the remark.
  body.infoList.缴费金额 += '（缴费不足）'
  await open('选班预约缴费类')
  expect(app.text()).toContain('880.00（缴费不足）')
  await app.tap('去核销')
  expect(app.text()).not.toContain('补缴')
  await app.tap('新增缴费')
  // The remark is gone from the money, and 线下课程 is the source that paySources gives for an
  // enrolment.
  expect(app.inputs().writeoffInfo).toMatchObject({ money: '880.00', type: '线下课程', classIdList: [chosen.id] })

  // Marks the payment as written off elsewhere, after which the button shows details in place of
  // 去核销.
  store.onlinePayments.add({ ...store.onlinePayments.get(body.paymentId)!, state: '标记核销' })
  await open('选班预约缴费类')
  await app.tap('查看详情')
  expect(app.text()).toContain('该费用已被手动登记，标记核销并冲红。')
})

test('an online renewal is written off by the renewal wizard alone', async () => {
  const { app, store, open } = await openSchool()
  const { body } = lastMessage(store, '家长缴费类', ({ title }) => title === '家长续费订单')
  if (body.type !== '家长缴费类') throw new Error(body.type)
  // Pays the very charge that the order message names, which brings a new message of the other
  // type.
  payRenewal(app.service, { chargeId: body.chargeId, yuan: 500 })
  await open('选班预约缴费类')
  await app.tap('去核销')
  // A renewal must not be entered as a new payment, so only 续费 is offered.
  expect(app.text()).not.toContain('新增缴费')
  await app.tap('续费')
  expect(app.sent('/receiveCode/getWriteoffInfo')).toMatchObject([{ type: '家长端续费' }])
})

// Each letter stands for a row, '-' for an empty one, 甲 for the chosen class, and a space for the
// border between blocks. 'abcdef' as '在线选班' gives four rows, the class, then the last two;
// 'ab--ef' loses its empty rows and leaves two blocks.
test.each([
  ['家长平台缴费（报名）', 'abcdef', 'abcde f 甲'],
  ['在线选班', 'abcdef', 'abcd 甲 ef'],
  ['老师登记费用（退费）', 'abcdef', 'abc def'],
  ['老师登记费用（修改费用）', 'ab--ef', 'ab ef'],
  ['家长登记', 'abcdef', 'abcdef'],
])('the rows of %s stand in blocks', (kind, texts, expected) => {
  // 'ab--ef' becomes six rows, 行0 to 行5, of which 行2 and 行3 are empty.
  const infoList = Object.fromEntries([...texts].map((text, index) => [`行${index}`, text.replace('-', '')]))
  const blocks = paymentBlocks(kind, infoList, [{ name: '甲', dateTime: [] }])
  // A block with facts is written as its joined values and a class as its name, which gives one
  // short string to compare.
  expect(blocks.map((block) => ('facts' in block ? Object.values(block.facts).join('') : block.name)).join(' ')).toBe(
    expected,
  )
})
