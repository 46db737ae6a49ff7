/*
 * Walks through small pages in the running app: a grouped list of names, a pair of pages that pass
 * on an address id, and a form of weekly times. Only `groupOf` is also called directly.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { groupOf } from './selectUser'

test('names are grouped by their first sign, and listed by their type', async () => {
  // Case does not matter, 丁 is filed under D, a digit gives `num`, and a sign such as # gives no
  // group.
  expect(['adam', 'Amy', '丁一', '3班', '#1'].map(groupOf)).toEqual(['A', 'A', 'D', 'num', undefined])
  const app = await openApp('selectUser', { as: 'teaching' })
  expect(app.text()).toContain('Abby')
  await app.tap('家长')
  expect([app.text().includes('Abby'), app.text().includes('马妈妈')]).toEqual([false, true])
})

test('an address is created in its district, and its id shown on the page before', async () => {
  const app = await openApp('inputdemo', { as: 'teaching' })
  await app.tap('dataModifivation')
  await app.tap('保存')
  // The first save is refused for want of a detail; the second, after typing, goes through.
  expect(app.text()).toContain('请填写详细地址')
  await app.tap('确定')
  await app.type('生活区/园区/厂区', '光谷软件园')
  await app.tap('保存')
  const address = app.service.store.addresses.find(({ lifeareaName }) => lifeareaName === '光谷软件园')!
  expect(address).toMatchObject({ province: '湖北省', city: '武汉市', area: '洪山区' })
  // The new id reaches the earlier page without being entered there.
  expect(app.text()).toContain(`${address.id}`)
})

test('the older page of the weekly times has the rules of the newer', async () => {
  const app = await openApp('TU45AddClass', { as: 'teaching' })
  await app.tap('设置时间表')
  await app.tap('继续添加上课时间')
  // The added time is still blank, so saving must be refused.
  await app.tap('保存')
  expect(app.text()).toContain('请时间表填写完整')
})
