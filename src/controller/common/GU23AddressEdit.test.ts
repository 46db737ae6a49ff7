/*
 * Drives the address editor through the whole app, with the map request and the phone's position
 * replaced. `openEditor` lays the editor over a blank screen, so a test can check both what was
 * sent to the service and the answer that the screen below receives. The tests go from new
 * addresses, with and without a position, to stored ones that are changed, copied or unreadable.
 */
import { expect, test, vi } from 'vitest'
import type { Inputs } from '@/app/screens'
import * as position from '@/plugins/position'
import { openApp } from '../../../test/app/openApp'

/** Opens the editor over another screen, with the phone at a place that the map service knows. */
async function openEditor(address: Inputs<'GU23AddressEdit'>, place?: Record<string, string>) {
  const app = await openApp('blank', { as: 'headmaster' })
  // Kept before the stub is set, so that requests other than the geocoder's still reach the app's
  // test service.
  const service = fetch
  vi.stubGlobal('fetch', (url: string, options?: RequestInit) =>
    url.includes('/ws/geocoder/v1/')
      ? Promise.resolve(Response.json({ result: { address_component: place } }))
      : service(url, options),
  )
  const located = vi.spyOn(position, 'currentPosition')
  // Without a place the position is refused, and the editor opens with an alert that a test must
  // close first.
  if (place) located.mockResolvedValue({ latitude: 30.5, longitude: 114.4 })
  else located.mockRejectedValue({ code: 1, message: 'User denied Geolocation' })
  return { ...app, asked: await app.ask('GU23AddressEdit', address) }
}

// The map names Beijing as both province and city, so the city is sent as `-`. Dongguan has no
// district, so there the area is `-`.
test.each([
  [
    { province: '北京市', city: '北京市', district: '海淀区', street_number: '中关村大街 59 号' },
    { province: '北京市', city: '-', area: '海淀区' },
  ],
  [
    { province: '广东省', city: '东莞市', district: '', street_number: '鸿福路 99 号' },
    { province: '广东省', city: '东莞市', area: '-' },
  ],
])('a new address starts from where the phone is: %o', async (place, region) => {
  const app = await openEditor({ addressId: -1 }, place)
  expect(app.text()).toContain(place.street_number)
  await app.tap('保存')
  expect(app.sent('/address/createdetail')).toEqual([
    expect.objectContaining({ ...region, lifeareaName: place.street_number, realnessTag: true }),
  ])
  expect(app.screen()).toBe('blank')
  expect(app.asked.answer).toMatchObject({ addressId: expect.any(Number), addressName: place.street_number })
})

test('without a position the region comes from the wheels; an address needs its detail', async () => {
  const app = await openEditor({})
  expect(app.text()).toContain('code: 1 message: User denied Geolocation')
  await app.tap('确定')
  await app.tap('省市区')
  await app.tap('确认')
  expect(app.text()).toContain('北京市 北京市 东城区')
  await app.tap('保存')
  expect(app.text()).toContain('请填写详细地址')
  // The empty detail stops the save before any request.
  expect(app.sent('/address/createdetail')).toEqual([])
  await app.tap('确定')

  await app.tap('取消')
  expect(app.screen()).toBe('blank')
  expect(app.asked.answer).toBeUndefined()
})

test('a stored address is changed in place, unless it belongs to something else', async () => {
  const app = await openEditor({})
  // The first tap closes the alert about the position, the second leaves the editor that is not
  // needed here.
  await app.tap('确定')
  await app.tap('取消')
  const stored = [...app.service.store.addresses][0]
  // This part is not edited below, yet it must come back at the end of the answered name.
  stored.lifeareaInfo = '3 栋'

  const changed = await app.ask('GU23AddressEdit', { addressId: stored.id })
  expect(app.text()).toContain(`${stored.province} ${stored.city} ${stored.area}`)
  await app.tap('详细地址')
  await app.type('社区', '关山大道 1 号')
  await app.tap('确定')
  // Changed after the editor has read the address, so it survives only if saving reads the record
  // again.
  stored.area = '洪山区'
  await app.tap('保存')
  expect(stored, 'with what a colleague has changed meanwhile').toMatchObject({
    lifeareaName: '关山大道 1 号',
    area: '洪山区',
  })
  expect(changed.answer).toMatchObject({ addressId: stored.id, addressName: '关山大道 1 号3 栋' })
  expect(changed.answer!.fullAddress).toBe(`${stored.province}${stored.city}${stored.area}关山大道 1 号3 栋`)

  // A foreign address serves as a template: it is read like an own one, but stored as a new record
  // with null ids.
  const picked = await app.ask('GU23AddressEdit', { addressId: stored.id, isForeign: true })
  await app.tap('保存')
  expect(picked.answer!.addressId).not.toBe(stored.id)
  expect(app.sent('/address/createdetail')).toMatchObject([{ id: null, districtId: null, lifeareaId: null }])
})

test('a stored address that could not be read is not overwritten', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const stored = [...app.service.store.addresses][0]
  app.service.cutNext('/address/getdetail')
  // The name is handed in, so the form has a detail even though the read fails.
  await app.go('GU23AddressEdit', { addressId: stored.id, addressName: stored.lifeareaName })
  await app.tap('保存')
  expect(app.sent('/address/updatedetail')).toEqual([])

  await app.tap('重试')
  expect(app.text()).toContain(`${stored.province} ${stored.city} ${stored.area}`)
})
