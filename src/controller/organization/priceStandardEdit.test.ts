/*
 * Edits the price tables of a course's standard through the running app. One test adds a table and
 * compares the stored packs, the other edits on a copy and deletes every table.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'

async function openStandard() {
  const app = await openApp('blank', { as: 'headmaster' })
  // A pack with `giveNum` is needed because a price table has no such field, so a careless save
  // could lose it.
  const standard = app.service.store.priceStandards.find(({ pricePack }) => pricePack.some(({ giveNum }) => giveNum))!
  const packs = structuredClone(standard.pricePack)
  await app.go('priceStandardEdit', { editPriceId: standard.id })
  return { ...app, standard, packs }
}

test('a new table becomes a price pack, and the others keep what tables do not say', async () => {
  const app = await openStandard()
  await app.tap('点击设置课程的阶梯价格')
  // Each row names the problem expected now, then the field and the text that mend it. The last
  // price, '0', is accepted.
  for (const [problem, label, text] of [
    ['请填写名称', '请填写价格名称，如期费', '两年卡'],
    ['课时数量或有效时长必填其一', '有效时长', '02'],
    ['请填写价格', '请填写价格', '123456789'],
    ['请填写正确的价格', '请填写价格', '0'],
  ]) {
    await app.tap('保存')
    expect(app.text()).toContain(problem)
    await app.tap('确定')
    await app.type(label, text)
  }
  await app.back()
  expect(app.text()).toContain('信息尚未保存，确认返回吗？')
  await app.tap('取消')
  for (const text of ['单位', '年', '保存']) await app.tap(text)
  expect(app.text()).toContain('两年卡价格：0元有效期：2年包含材料费')
  await app.tap('保存')
  expect(app.screen()).toBe('blank')
  // The old packs come first and unchanged; the new one has `buyNum` 0 because its class hours
  // were left empty.
  expect(app.standard.pricePack).toMatchObject([...app.packs, { name: '两年卡', buyNum: 0, validTime: '2年' }])
})

test('a table is edited on a copy, and one at least has to stay', async () => {
  const app = await openStandard()
  await app.tap(app.packs[0].name)
  await app.type('请填写价格名称，如期费', '改过的')
  await app.tap('取消')
  expect(app.text()).toContain('信息尚未保存，确认返回吗？')
  await app.tap('确定')
  expect(app.text()).not.toContain('改过的')

  // Opens each table by its name, deletes it and confirms, until none is left.
  for (const { name } of app.packs) for (const text of [name, '删除价格表', '确定']) await app.tap(text)
  await app.tap('保存')
  expect(app.text()).toContain('请至少添加一个价格表')
})
