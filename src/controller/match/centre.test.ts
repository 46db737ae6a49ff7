/*
 * Runs the competition centre against the simulated service, from the list of competitions through
 * joining one to editing and sharing its enrolment link. The tests act through visible texts and
 * then compare the screen, the requests sent or the records in the store. Several change the store
 * directly before opening a screen, to set up a state that the screen has to cope with.
 */
import { expect, test, vi } from 'vitest'
import { endMatch } from '#service/outside/competitions'
import * as sharing from '@/service/media/sharing'
import { getLogin } from '@/service/remote/environment'
import { teacherinfo } from '@/service/session/user'
import { openApp } from '../../../test/app/openApp'
import { sampleRound } from '../../../test/schools/matchRound'
import { timeLeft } from './matchMain'

// Seconds are turned into milliseconds below. In the first row 90,061 less 1 leaves 90,060: one
// day of 86,400, then 3,660, which is one hour and one minute. Reaching the deadline exactly still
// shows zeros; one second later there is nothing to show.
test.each([
  [90_061, 1, { day: 1, hour: '01', minute: '01', second: '00' }],
  [1, 1, { day: 0, hour: '00', minute: '00', second: '00' }],
  [1, 2, undefined],
  [7200, 3600, { day: 0, hour: '01', minute: '00', second: '00' }],
])('of %i seconds, after %i', (left, passed, shown) => {
  expect(timeLeft({ state: '进行中', deadline: left * 1000 }, passed * 1000)).toEqual(shown)
})

test('the centre opens on the own competitions, and the red dot goes once all on offer were opened', async () => {
  const app = await openApp('matchMain', { as: 'headmaster' })
  expect(app.text()).toMatch(/已报名7，未缴费3，未上传3，未提交5 ?距离报名截止还有12天07:/)
  expect(app.text()).toContain('报名已截止，如有遗漏请与主办方联系')
  await app.tap('参赛记录')
  expect(app.text()).toContain('已提交4，已晋级3')

  await app.tap('赛事一览')
  // The flag is on the shared user object and stays set until the competition marked NEW has been
  // opened.
  expect(teacherinfo.isMatchNotview).toBe(true)
  await app.tap('NEW')
  await app.back()
  expect(teacherinfo.isMatchNotview).toBe(false)
  await app.tap('秋季少儿钢琴邀请赛')
  await app.tap('赛事已结束')
  expect(app.screen()).toBe('matchDetails')
})

test('an application is checked, sent with the person in charge, and goes on with the first link', async () => {
  const app = await openApp('matchMain', { as: 'headmaster' })
  const { store } = app.service
  const told = async (button: string, text: string) => {
    await app.tap(button)
    expect(app.text()).toContain(text)
    await app.tap('确定')
  }
  // Four characters six times make 24, which is over the limit of 20. The address typed later has
  // four and passes.
  getLogin.orgAddressName = '很长的路'.repeat(6)
  for (const text of ['赛事一览', '童声合唱节', '申请加入']) await app.tap(text)
  await told('加入并创建报名链接', '请选择报名渠道')
  await app.tap('报名渠道')
  await app.tap('区文化馆')
  // A single space has to count as missing.
  await app.type('请输入学校全称', ' ')
  await told('加入并创建报名链接', '请填写学校全称')
  await app.type('请输入学校全称', '小树苗')
  expect(app.text()).toContain(getLogin.orgAddressName)
  await told('加入并创建报名链接', '详细地址过长，请不要超过20个字符')
  await app.type('详细地址', '很长的路')
  await app.tap('负责人')
  // The person in charge is picked by phone, so that the request can be compared with a known id
  // and number.
  const { id, name, aliasname, phone } = store.orgTeachers.find(({ phone }) => phone === '13800000002')!
  await app.answer('selectTeachCommon', [{ orgTeacherId: id, name, aliasname, teaPhone: phone }])
  await app.tap('加入并创建报名链接')
  expect(app.sent('/match/joinMatch')).toMatchObject([
    { channel: '区文化馆', schoolName: '小树苗', teachId: id, phone },
  ])

  // An empty price is missing and 123456789 is refused, but 0 is a valid fee and is stored as 0
  // cents.
  await app.type('请输入收费价格', '')
  await told('完成，并保存', '请填写参赛类别及收费')
  await app.type('请输入收费价格', '123456789')
  await told('完成，并保存', '请填写正确的收费')
  await app.type('请输入收费价格', '0')
  await told('完成，并保存', '请选择家长报名截止时间')
  // The offered time is confirmed unchanged, so the link must end at the same moment as the round.
  for (const text of ['报名截止时间', '确认', '完成，并保存']) await app.tap(text)
  expect(app.history()).toEqual(['matchMain'])
  const { link, match } = sampleRound(store, '童声合唱节')
  expect(link).toMatchObject({ fees: [{ cents: 0 }], endsAt: match.rounds[0].endsAt })
})

test('a link is edited as it was saved, and shared with its source', async () => {
  const share = vi.spyOn(sharing, 'share').mockResolvedValue(true)
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { key, link } = sampleRound(store)
  // Online payment is off for both the institution and the link, so touching the switch has to
  // bring the explanation.
  link.isOnlinePay = store.orgs.get(link.orgId)!.isOpenPay = false
  await app.go('enrollEnterInfo', key)
  await app.tap('编辑')
  await app.tap('须家长线上缴费')
  expect(app.text()).toContain('请到网页版开通线上支付功能')
  await app.tap('确定')
  // Markup typed by the user must be saved and shown as plain characters.
  await app.type('请输入培训安排', '<b>周日</b>')
  await app.tap('完成，并保存')
  expect(app.history()).toEqual(['blank', 'enrollEnterInfo'])
  // Everything but the training text has to be as before, which shows that the form loses nothing
  // on its way through.
  expect(store.matchLinks.get(link.id)).toEqual({ ...link, training: { text: '<b>周日</b>', mediaIds: [] } })

  await app.tap('培训安排')
  expect(app.text()).toContain('<b>周日</b>')
  await app.tap('分享')
  await app.tap('发送给微信好友')
  // The source really has no equals sign before the id; the parents' page expects it so.
  const query = `&matchId=${key.matchId}&round=1&recommend_source=SSHDandmatchId${key.matchId}&`
  expect(share.mock.lastCall![2]).toMatchObject({
    title: '少儿书画大赛报名正在进行中',
    webpageUrl: expect.stringContaining(query),
  })
})

test('the fees of a link stay with their categories when the organiser lists these in another order', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { match, key, link } = sampleRound(store)
  // Only the order changes. Fees matched by position would now land on the wrong categories, so
  // the saved ones must come out reversed as well.
  match.rounds[0].categories = match.rounds[0].categories.toReversed()
  await app.go('editEnrollEnterInfo', key)
  await app.tap('完成，并保存')
  expect(store.matchLinks.get(link.id)!.fees).toEqual(link.fees.toReversed())
})

test('without a link the chosen round is the one whose link is edited', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const { matchId } = sampleRound(store, '未来之星创意美术赛').key
  // With the links of every round gone, choosing the second round must lead to the editor, and
  // with round 2.
  for (const { id } of store.matchLinks.where('matchId', matchId)) store.matchLinks.remove(id)
  await app.go('matchDetails', { matchId })
  await app.tap('报名信息')
  await app.tap('第二轮报名信息')
  expect([app.screen(), app.inputs().round]).toEqual(['editEnrollEnterInfo', 2])

  endMatch(app.service, { matchId })
  await app.go('matchMain')
  expect(app.text()).not.toContain('未来之星')
})
