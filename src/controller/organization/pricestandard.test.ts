/*
 * Plays the list of fee standards through the running app: ordering, ticking and deleting, a list
 * that fails to load, and the editors of the other kind. openList starts each test with the same
 * four standards, and `stored` tells their order in the store as one word. Refused and cut
 * requests show what stays on the screen afterwards.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../test/app/openApp'
import { aCourse, aStandard } from '../../../test/schools/builders'

/** 甲 is used by a course, 乙 is closed. */
async function openList() {
  const app = await openApp('pricestandard', {
    as: 'headmaster',
    prepare({ store }) {
      // Both tables are copied before the loop, because removing rows while walking through them
      // could skip some.
      for (const table of [store.priceStandards, store.otherPrices]) for (const { id } of [...table]) table.remove(id)
      // 甲 is added first, so the stored order starts as 甲乙丙丁.
      aCourse(store, { spendId: aStandard(store, { name: '甲' }).id })
      for (const name of '乙丙丁') aStandard(store, { name, isEnable: name !== '乙' })
    },
  })
  const { store } = app.service
  return { ...app, store, stored: () => [...store.priceStandards].map(({ name }) => name).join('') }
}

test('a standard changes places with the one shown beside it; a refused order is taken back', async () => {
  const app = await openList()
  // 甲 is already the first one, so this tap changes nothing.
  await app.tap('上移甲')
  await app.tap('下移甲')
  // 乙 is hidden by the filter and keeps the second place, while 甲 and 丙 change around it.
  expect(app.stored()).toBe('丙乙甲丁')
  // The clicks don't wait for each other: 丙乙甲丁 becomes 丙乙丁甲 and then 丁乙丙甲, and the second order
  // must be the one that holds.
  for (const _ of [1, 2]) app.find('上移丁').click()
  await app.settle()
  expect(app.stored()).toBe('丁乙丙甲')

  app.service.refuseNext('/pricestandard/setSortPricestandard', '服务繁忙')
  await app.tap('下移丁')
  expect(app.text()).toMatch(/丁.*丙.*甲.*服务繁忙/)
})

test('ticked standards are deleted, also when the filter hides them; another tab clears the ticks', async () => {
  const app = await openList()
  // The tick on 丁 is lost by changing tabs, and 甲 can't be ticked because a course uses it, so
  // there is nothing to delete.
  for (const text of ['选择丁', '其他收费标准', '课程收费标准', '选择甲', '删除']) await app.tap(text)
  expect(app.sent('/pricestandard/deleteStand')).toEqual([])
  app.service.refuseNext('/pricestandard/deleteStand', '服务繁忙')
  // 丙 is ticked under one filter and 乙 under the other. The first 删除 is refused, and after the
  // message is closed the second one still has both ticks.
  for (const text of ['选择丙', '已启用', '已关闭', '选择乙', '删除', '确定', '删除']) await app.tap(text)
  expect(app.stored()).toBe('甲丁')
  expect(app.text()).toContain('暂无课程收费标准')

  for (const text of ['已关闭', '不限', '甲']) await app.tap(text)
  // The editor gets every standard that is left, along with the word that 甲 can't be deleted.
  expect(app.inputs()).toMatchObject({ canDel: false, priceStandList: [{ name: '甲' }, { name: '丁' }] })
})

test('a tick goes when the list is left, so that it deletes nothing unseen', async () => {
  const app = await openList()
  // Opening 甲 leaves the list, so only 丙, ticked after the return, is deleted.
  for (const text of ['选择丁', '甲', '取消', '选择丙', '删除']) await app.tap(text)
  expect(app.stored()).toBe('甲乙丁')
})

test('what is deleted is told as deleted, and the old rows give way to another try', async () => {
  const app = await openList()
  // The next request for the list is the one after the deletion, so the deletion succeeds and only
  // the reload fails.
  app.service.cutNext('/pricestandard/getbyorg')
  for (const text of ['选择丁', '删除']) await app.tap(text)
  expect(app.text()).toMatch(/加载失败重试.*删除成功.*页面加载失败/)
  expect(app.text()).not.toContain('丁')
  await app.tap('重试')
  expect(app.text()).toMatch(/甲.*丙/)
})

test('another fee standard is added, changed and deleted', async () => {
  const app = await openList()
  async function refused(text: string) {
    await app.tap('保存')
    expect(app.text()).toContain(text)
    await app.tap('确定')
  }
  for (const text of ['其他收费标准', '新增收费标准']) await app.tap(text)
  await refused('请选择收费类型')
  for (const text of ['收费类型', '材料']) await app.tap(text)
  await refused('请填写名称')
  await app.type('名称', '画板')
  await refused('请填写价格')
  await app.type('价格(元)', '123456789')
  await refused('请填写正确的收费项价格')
  // The third decimal is dropped, not rounded: the list shows 1.99.
  await app.type('价格(元)', '1.999')
  await app.tap('保存')
  expect(app.text()).toContain('画板1.99元/材料')

  await app.tap('画板')
  // Eight digits before the point are accepted where nine were refused; stored in cents this is
  // 1234567899.
  await app.type('价格(元)', '12345678.99')
  await app.tap('取消')
  expect(app.text()).toContain('信息尚未保存，确认返回吗？')
  // 取消 answers the question and stays in the editor, so 保存 still sends the typed price.
  for (const text of ['取消', '保存']) await app.tap(text)
  expect([...app.store.otherPrices]).toMatchObject([{ cents: 1234567899 }])

  for (const text of ['画板', '删除收费标准']) await app.tap(text)
  expect(app.text()).toContain('您是否确认删除画板？')
  await app.tap('取消')
  // A deletion that isn't confirmed stays in the editor and sends nothing.
  expect([app.screen(), app.sent('/pricestandard/deleteStand')]).toEqual(['editOtherPrice', []])
  for (const text of ['删除收费标准', '确定']) await app.tap(text)
  expect(app.text()).toContain('暂无其他收费标准')
})
