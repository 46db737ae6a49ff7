/*
 * Checks through the service that bad input or a missing right leaves the store as it was. Both
 * tests pair a faulty item with a good one, so that a partly finished change would show up. Every
 * call to `start` builds a new service, so the tests share no records.
 */
import { expect, test } from 'vitest'
import { termPack } from '../../../test/schools/builders'
import { askAs } from '../../../test/service/askAs'
import { seedPeople } from '../../seed/people'
import { Service } from '../../service'

function start() {
  const service = new Service({ seed: seedPeople })
  const { store } = service
  return { service, store, orgId: [...store.orgs][0].id, ask: askAs(service, '13800000001') }
}

const pack = { ...termPack, type: '新增' }

test('a standard with an odd pack is refused whole; a deleted pack may be unfinished', async () => {
  const { store, orgId, ask } = start()
  const standard = { orgId, name: '美术', isEnable: true, singleTryCoursePrice: '50', unitPriceStandard: '100' }
  const add = (odd: object) =>
    ask('/pricestandard/addPricestandard', {
      ...standard,
      remarks: '',
      tryCoursePack: [],
      pricePack: [pack, { ...pack, name: '年费', ...odd }],
    })
  // The first pack is the same each time and only the second is odd, so a refusal must come from
  // the altered field.
  for (const odd of [{ buyNum: '12' }, { buyNum: '' }, { price: '' }, { price: '1300.00' }, { validTime: 'abc' }]) {
    expect((await add(odd)).errorMsg, JSON.stringify(odd)).toBeTruthy()
  }
  expect([...store.priceStandards]).toEqual([])
  // The empty price that was refused above passes here, because a pack marked 删除 is never read. It
  // isn't stored either, so it simply falls away.
  const { id } = await add({ price: '', type: '删除' })
  expect(store.priceStandards.get(id)!.pricePack).toMatchObject([{ name: '期费', buyNum: 12, giveNum: 0 }])
})

test('other fees are listed, and deleted all or none by those who may', async () => {
  const { service, store, orgId, ask } = start()
  const { id } = store.otherPrices.add({ orgId, type: '材料', name: '画具', cents: 8050, remark: '' })
  const listed = async () => (await ask('/pricestandard/getbyorg', { orgId })).otherPrice
  const type = '其他收费标准'
  // The answers to this and the next call aren't looked at; the listing afterwards shows that the
  // price survived both.
  await askAs(service, '13800000003')('/pricestandard/deleteStand', { idList: [id], type })
  // The good id comes first, so deleting one by one would already have removed it before the
  // unknown id failed.
  await ask('/pricestandard/deleteStand', { idList: [id, 1], type })
  expect(await listed()).toEqual([{ id, type: '材料', name: '画具', price: '80.50' }])
  await ask('/pricestandard/deleteStand', { idList: [id], type })
  expect(await listed()).toEqual([])
})
