/*
 * Drives the price pack screen in a running app: `openPack` opens it as a headmaster on one pack,
 * and the tests tap and type, then read the screen's text or the answer it ends with. `aPack`
 * supplies a pack that passes every check, so a table row need name only the fields it changes.
 * The copy test also reads the service's store, since its effect lies there and not in the answer.
 */
import { expect, test } from 'vitest'
import type { PriceStandard } from '#service/records'
import type { Service } from '#service/service'
import type { PricePack, PriceStandardRow } from '@/records/classPriceStand'
import type { PackSetting } from '@/screens/feeStandards'
import { openApp } from '../../../test/app/openApp'
import { termPack } from '../../../test/schools/builders'

/**
 * `fields` is spread last, so even an explicit `id: undefined` replaces the 91, which is how the
 * rows for new packs lose their id.
 */
const aPack = (fields: Partial<PricePack> = {}): PricePack => ({ id: 91, ...termPack, ...fields })

/**
 * `setting` is called once the app is open, so it can fill the store before the screen is asked
 * for; what it returns overrides the defaults. Read `edited.answer` only after the tap that closes
 * the screen.
 */
async function openPack(pack: PricePack, setting?: (service: Service) => Partial<PackSetting>) {
  const app = await openApp('blank', { as: 'headmaster' })
  const inputs = { pricePack: pack, noRepeatName: ['年费'], unitPriceStandard: '100', ...setting?.(app.service) }
  return { ...app, edited: await app.ask('addPricePack', inputs) }
}

// The base pack's full price is 1200, so 1200.01 is refused by a single cent, while 1200 itself is
// accepted in the next table. 年费 clashes because `openPack` passes it in `noRepeatName`.
test.each<[Partial<PricePack>, string]>([
  [{ name: '' }, '请填写价格名称，如期费！'],
  [{ originalPrice: '' }, '请填写展示原价！'],
  [{ price: '' }, '请填写优惠后价格！'],
  [{ price: '1200.01' }, '优惠后价格不可大于原价！'],
  [{ buyNum: '0', giveNum: 0 }, '请填写购买或赠送课时或选择有效时长！'],
  [{ originalPrice: '123456789' }, '请填写正确的展示原价'],
  [{ name: '年费' }, '价格套餐名称重复，请修改！'],
])('%o is refused', async (fields, problem) => {
  const app = await openPack(aPack(fields))
  await app.tap('确定')
  expect(app.text()).toContain(problem)
  expect(app.screen()).toBe('addPricePack')
})

test.each<[string, Partial<PricePack>, Partial<PricePack>]>([
  [
    'free, and only limited in time',
    { buyNum: '', validTime: '1年', price: '0', originalPrice: '0' },
    { price: '0.00' },
  ],
  ['at its full price, without decimals', { price: '1200' }, { price: '1200.00', type: '修改' }],
  ['without leaves, as older ones say it', { leaveNum: '0' }, { leaveNum: '不可请假', type: '修改' }],
  ['new', { id: undefined, firstAdd: true }, { type: '新增' }],
])('a pack is accepted: %s', async (_, fields, result) => {
  const app = await openPack(aPack(fields))
  await app.tap('确定')
  expect(app.edited.answer).toMatchObject(result)
})

test('a pack that only lasts for a time shows no class hours', async () => {
  const app = await openPack(aPack({ buyNum: 0, giveNum: 0, validTime: '1年' }))
  for (const hours of ['购买', '赠送']) expect(app.find(`请填写${hours}课时数量`)).toHaveProperty('value', '')
})

test('a pack that is confirmed unchanged gets no mark', async () => {
  const app = await openPack(aPack())
  await app.tap('确定')
  expect(app.edited.answer).toEqual(aPack())
})

// In floating point 0.07 * 3 gives 0.21000000000000002; the space after 0.21 in the expected text
// makes such an unrounded price fail.
test('the full price follows the bought hours where there is a unit price', async () => {
  const app = await openPack(aPack({ originalPrice: '1500.00' }), () => ({ unitPriceStandard: '0.07' }))
  expect(app.text(), 'opening changes nothing').toContain('1500.00')
  await app.type('购买课时（选填，次）', '3')
  expect(app.text()).toContain('展示原价（元） 0.21 ')
  await app.type('购买课时（选填，次）', '')
  await app.tap('确定')
  expect(app.text()).toContain('请填写展示原价！')
})

test('a stored pack is copied to the ticked standards, once unsaved changes of its own may be dropped', async () => {
  const standards: PriceStandard[] = []
  const app = await openPack(aPack(), ({ store }) => {
    const orgId = [...store.orgs][0].id
    for (const name of ['美术标准', '舞蹈标准', '声乐标准']) {
      // Only the first standard holds the pack, under the id that the screen is opened with.
      const pricePack = name === '美术标准' ? [{ ...aPack(), id: 91 }] : []
      standards.push(
        store.priceStandards.add({
          orgId,
          name,
          isEnable: true,
          pricePack,
        } as unknown as PriceStandard),
      )
    }
    const priceStandList = standards.map(({ id, name }) => ({ id, name, unitPrice: 100 }) as PriceStandardRow)
    return { isStandardChanged: true, editPriceId: standards[0].id, priceStandList }
  })
  await app.tap('复制价格套餐')
  expect(app.text()).toContain('收费标准的修改尚未保存，复制后将丢失，确认继续吗？')
  await app.tap('确定')
  // The pack's own standard is not offered as a target.
  expect(app.text()).not.toContain('美术标准')
  await app.tap('声乐标准')
  await app.tap('确认')
  expect(app.history()).toEqual(['blank', 'pricestandard'])
  // The unticked 舞蹈标准 stays empty, and the source keeps its single pack.
  expect(standards.map(({ pricePack }) => pricePack.map(({ name }) => name))).toEqual([['期费'], [], ['期费']])
})

test.each([{ type: '修改' }, { type: '新增', id: undefined }] as const)(
  'a pack marked $type is not there to copy yet',
  async (fields) => {
    const app = await openPack(aPack(fields))
    expect(app.text()).toContain('删除价格套餐')
    expect(app.text()).not.toContain('复制价格套餐')
  },
)
