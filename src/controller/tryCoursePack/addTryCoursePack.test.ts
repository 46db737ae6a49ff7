/*
 * Tests the trial pack editor from within a stored standard, up to what the service keeps after
 * the standard is saved. openStandard sets up three standards, which start out sharing the
 * combined pack 三合一, and returns helpers for the steps that recur. Packs are checked per standard,
 * since a combined one has to appear or vanish under several of them at once.
 */
import { expect, test } from 'vitest'
import type { PricePack } from '#service/records'
import { trialPacksOf } from '#service/rules/recruitment/trialPacks'
import { openApp } from '../../../test/app/openApp'
import { aTrialSchool } from '../../../test/schools/trialSchool'

/** Opens the editor of the standard 陶艺. */
async function openStandard() {
  const app = await openApp('blank', { as: 'headmaster' })
  const { store } = app.service
  const school = aTrialSchool(store)
  const standards = [school.clay, school.go, school.skating].map(
    ({ standardId }) => store.priceStandards.get(standardId)!,
  )
  // A standard without a price pack is refused when saved, so 陶艺 is given some, as copies of its
  // own.
  standards[0].pricePack = [...store.priceStandards][0].pricePack.map((pack): PricePack => ({ ...pack }))
  const priceStandList = standards.map(({ id, name }) => ({
    id,
    name,
    unitPrice: 100,
    isEnable: true,
    tryPacks: [],
    pricePacks: [],
    courses: [],
  }))
  const open = () => app.go('addPricestandard', { editPriceId: standards[0].id, priceStandList, canDel: true })
  await open()
  return {
    ...app,
    ...school,
    store,
    open,
    // One list of names per standard, in the order 陶艺, 围棋, 轮滑.
    packNames: () => standards.map(({ id }) => trialPacksOf(store, id).map(({ name }) => name)),
    async refused(text: string) {
      await app.tap('确定')
      expect(app.text()).toContain(text)
      await app.tap('确定')
    },
    async limit(standard: string, hours: string) {
      await app.tap(standard)
      await app.tap(hours)
      await app.tap('确认')
    },
    async remove(standard: string) {
      // Every entry has a delete button of its own, so it is looked up within the swipe cell of
      // the named standard.
      app.find(standard).closest('.van-swipe-cell')!.querySelector<HTMLElement>('.delete')!.click()
      await app.settle()
    },
  }
}

test('a combined pack stands under each of its standards once its limits add up', async () => {
  const app = await openStandard()
  await app.tap('添加试课包')
  await app.tap('组合试课包')
  await app.refused('请填写试课费用名称！')
  await app.type('名称', '三合一')
  await app.type('价格（元）', '0')
  await app.type('总课时数', '10')
  // The pack's own standard can't be removed while the pack is new: it is still there for the
  // limits set further down, and the refusal is for having just one standard.
  await app.remove('陶艺标准')
  await app.refused('请至少给组合试课包添加二个适用的收费标准！')
  await app.tap('添加')
  await app.tap('围棋标准')
  await app.tap('确认')
  // The total is 10. A limit of 4 beside an unlimited share is refused as mixed, 4 + 5 = 9 for its
  // sum, and 4 + 6 = 10 gets as far as the check of the name.
  await app.limit('陶艺标准', '4')
  await app.refused('如果设定不限，全部都要是不限！')
  await app.limit('围棋标准', '5')
  await app.refused('加起来等于总课时数！')
  await app.limit('围棋标准', '6')
  await app.refused('试课包名称重复，请修改！')
  await app.type('名称', '双科')
  await app.tap('确定')
  await app.tap('保存')

  // 轮滑 wasn't added to the new pack and keeps only the old one.
  expect(app.packNames()).toEqual([['三合一', '双科'], ['三合一', '双科'], ['三合一']])
  expect([...app.store.trialPacks].at(-1)).toMatchObject({ price: '0.00', shares: [{ limit: 4 }, { limit: 6 }] })
})

test('a combined pack leaves the standard that is removed from it', async () => {
  const app = await openStandard()
  await app.tap('三合一')
  expect(app.text()).not.toContain('复制试课包')
  // The stored pack covers all three standards already, so there is none left to offer.
  await app.tap('添加')
  expect(app.text()).toContain('已无更多可选择的收费标准！')
  await app.tap('确定')
  await app.remove('陶艺标准')
  await app.tap('确定')
  expect(app.text()).not.toContain('三合一')
  await app.tap('保存')

  const [sent] = app.sent('/pricestandard/setPricestandard')[0].tryCoursePack
  // The pack is hidden here and names the share to drop, rather than being marked as deleted,
  // which would take it from the other two as well.
  expect(sent).toMatchObject({ type: '修改', isHide: true, delCombo: [expect.any(Number)] })
  expect(app.packNames()).toEqual([[], ['三合一'], ['三合一']])
})

test('a combined pack is deleted from all standards, and a stored single one is copied', async () => {
  const app = await openStandard()
  await app.tap('三合一')
  await app.tap('删除试课包')
  await app.tap('确定')
  await app.tap('添加试课包')
  await app.tap('单一试课包')
  await app.type('名称', '一节')
  await app.type('价格（元）', '9')
  await app.type('课时数', '1')
  await app.tap('确定')
  await app.tap('保存')
  // Deleting 三合一 under 陶艺 empties the other two lists, while the single pack stands only where it
  // was added.
  expect(app.packNames()).toEqual([['一节'], [], []])

  // Copying is offered for stored packs only, so the standard is opened again after the save.
  await app.open()
  await app.tap('一节')
  await app.tap('复制试课包')
  await app.tap('轮滑标准')
  await app.tap('确认')
  expect([app.screen(), app.packNames()]).toEqual(['pricestandard', [['一节'], [], ['一节']]])
})
