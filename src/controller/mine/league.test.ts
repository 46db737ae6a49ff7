/*
 * Takes a brand through refusal, application and acceptance, and then checks whose rights decide
 * when another institution is chosen. The brand's answer is given directly at the service, so the
 * screen has to be opened again to show it.
 */
import { expect, test } from 'vitest'
import { answerApplication } from '#service/outside/brands'
import { getLogin } from '@/service/remote/environment'
import { openApp } from '../../../test/app/openApp'

test('a headmaster applies again to a brand that has refused, and the brand answers', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  await app.go('league')
  await app.tap('墨香少年')
  // Refuses one request only. The dialog must stay open, since the same button is tapped again
  // below.
  app.service.refuseNext('/headquarters/joinBrand', '暂停申请')
  await app.tap('同意并申请加入')
  expect(app.text()).toContain('暂停申请')
  await app.tap('确定')
  await app.tap('同意并申请加入')
  expect(app.text()).toMatch(/已申请墨香少年.*申请成功/)
  await app.tap('墨香少年')
  expect(app.text()).toContain('您已提出申请')
  await app.tap('我知道了')

  const { brandId } = app.sent('/headquarters/joinBrand')[0]
  answerApplication(app.service, {
    id: app.service.store.brandApplications.where('brandId', brandId)[0].id,
    accepts: true,
  })
  await app.back()
  await app.go('league')
  await app.tap('墨香少年')
  expect(app.text()).toContain('您已经加入该品牌')
})

test.each([
  [['ceo_tag'], '同意并申请加入'],
  [['guanli_tag'], '您尚无校长权限，不可操作'],
])('the right that counts is the one in the selected institution: %s', async (tags, shown) => {
  const app = await openApp('league', {
    as: 'headmaster',
    prepare({ store }) {
      // Only the headmaster's second place gets other tags, so the text shown tells which
      // institution's rights were read.
      store.orgTeachers.where('phone', '13800000001')[1].tags = tags
    },
  })
  const { orgId } = getLogin
  await app.tap('[切换]')
  await app.tap('星河艺术（光谷校区）')
  await app.tap('童画森林')
  expect(app.text()).toContain(shown)
  // Choosing an institution on this screen must leave the current one at the service as it was.
  expect(app.service.store.users.get(getLogin.id)!.currentOrgId).toBe(orgId)
})
