/*
 * Checks the invitation screen and the entry of an inviter's code against the app's test service,
 * from the tap to what the service has stored. The first test takes a teacher through sharing,
 * with the WeChat plugin mocked. The second plays one institution's whole path in order: wrong
 * codes, its own code, the right one, then the reward on the inviter's side.
 */
import { expect, test, vi } from 'vitest'
import * as wechat from '@/plugins/wechat'
import { openApp } from '../../../test/app/openApp'
import { askAs } from '../../../test/service/askAs'

test('any teacher shares the invitation; the award is for managers to see', async () => {
  vi.spyOn(wechat, 'isPresent').mockReturnValue(true)
  const shared = vi.spyOn(wechat, 'share').mockResolvedValue(undefined)
  const app = await openApp('recommendedPrize', { as: 'teaching' })
  expect(app.text()).not.toMatch(/已获得奖励|谁邀请的我/)
  await app.tap('马上邀请好友加入')
  await app.tap('分享到微信朋友圈')
  // The code in the link is the sharing institution's own, the one that the second test finds
  // refused as an inviter.
  expect(shared.mock.lastCall![0]).toMatchObject({
    scene: 1,
    title: expect.stringContaining('我一直使用'),
    webpageUrl: expect.stringContaining('OrgAndTeacher.html?inviteCode=88000001&isShare=true&from=singlemessage'),
  })
})

test('the inviter is recorded once, and earns space by it', async () => {
  const app = await openApp('recommendedPrize', { as: 'headmaster' })
  expect(app.text()).toContain('已获得奖励：5GB')
  await app.tap('谁邀请的我')
  const type = (code: string) => app.type('请输入对方的邀请码', code)
  await type('12345678')
  expect(app.text()).toContain('无效邀请码')
  await app.tap('确定')
  // The field drops the letter and the ninth digit, so 88000012 remains and is looked up.
  await type('88000012x9')
  expect(app.text()).toContain('小海豚游泳馆')
  // Seven digits clear the institution that was found before, so submitting has nothing to send.
  await type('8800001')
  await app.tap('提交')
  expect(app.text()).toMatch(/^(?!.*小海豚).*无效邀请码/)
  await app.tap('确定')
  // Only 12345678 and 88000012 were looked up; the seven-digit code caused no request.
  expect(app.sent('/organization/getIfThereIsAOrg')).toHaveLength(2)

  const submit = async (code: string) => {
    await type(code)
    await app.tap('提交')
    await app.tap('确定')
  }
  await submit('88000001')
  expect(app.text()).toContain('不能填写本机构的邀请码')
  await app.tap('确定')
  await submit('88000012')
  expect(app.text()).toBe('谁邀请的我邀请码88000012小海豚游泳馆')
  // Entering again shows that the record comes from the service and not from the form's state.
  await app.back()
  await app.tap('谁邀请的我')
  expect(app.text()).toBe('谁邀请的我邀请码88000012小海豚游泳馆')

  const orgId = app.service.store.orgs.find(({ inviteCode }) => inviteCode === '88000012')!.id
  expect(await askAs(app.service, '13700008002')('/storageOrg/getAwardNum', { orgId })).toEqual({ num: 5 })
})
