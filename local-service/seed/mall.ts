/*
 * Fills the shop with packs, space offers and two goods activities, then gives the institutions
 * their free periods, gifts and orders. The order of steps matters: packs come before the orders
 * priced from them, and activities before the orders that quote their variants. Institutions,
 * their teachers and the first one's address must already be in the store. Moments are all derived
 * from `today`, so the data keep their distance from the present.
 */
import { addDays } from '@/service/values/days'
import type { Variant } from '../records'
import { pricedPack } from '../rules/mall/orders'
import { fullAddressText } from '../rules/values/addresses'
import type { Store } from '../store'

/** Id, kind, title, caption, size, given with each unit, list price and price in cents, whether several can be bought. */
const packs = [
  [1036, '空间流量包', '空间自选包', '图片、音频、视频通用', 10, 1, 10000, 7990, true],
  [1037, '空间流量包', '空间大容量包', '适合多校区机构', 200, 0, 200000, 138000, false],
  [1053, '视频流量包', '视频自选包', '仅限视频', 20, 0, 6000, 1990, true],
  [1054, '视频流量包', '视频畅享包', '仅限视频', 500, 0, 150000, 45000, false],
  [1046, '短信包', '短信自选包', undefined, 500, 0, 5000, 4250, true],
  [1047, '短信包', '短信万条包', undefined, 10000, 0, 70000, 70000, false],
] as const

/**
 * Adds goods in three colours and returns the activity, whose id and variants the orders need.
 * `cents` is the price of the first colour.
 */
function addActivity(store: Store, goods: string, name: string, cents: number, endsAt: number) {
  const picture = (view: string | number) => `/storage/app/mall/${goods}/${view}.png`
  // Each colour costs 100 cents more than the one before, while the list price stays at twice the
  // base: 1250 gives 1250, 1350 and 1450, each listed at 2500.
  const variants = ['薄荷绿', '暖阳橙', '樱花粉'].map(
    (colour, index): Variant => ({
      id: store.newId(),
      name: colour,
      cents: cents + index * 100,
      listCents: cents * 2,
      cover: picture(index),
      transportInfo: '按收货省份计算',
      remarks: ['成团后7天内发货', '质量问题包退换'],
      details: [picture('reasons'), picture(index)],
      minBuyNum: index === 0 ? 10 : 5,
      maxBuyNum: 200,
      disText: index === 2 ? '（已售罄）' : undefined,
      giveTxt: index === 0 ? '赠姓名贴' : undefined,
      giveTxtInfo: index === 0 ? { txt: '每件附赠姓名贴一张' } : undefined,
      postageCents: { 北京市: 1200, 上海市: 600, 浙江省: 600, 江苏省: 600, 广东省: 1000, 湖北省: 800, 四川省: 1200 },
    }),
  )
  const pictures = { cover: picture('cover'), bannerList: [0, 1, 2].map(picture), recommendImg: picture('reasons') }
  return store.goodsActivities.add({
    name,
    ...pictures,
    endsAt,
    defaultIndex: 1,
    sellerPhone: '400-000-0000',
    variants,
  })
}

/** What is on sale; the first institution has bought some of it, the second is in its free period. */
export function seedMall(store: Store, today: string) {
  // Local time, 14:20 on the day; a negative number gives a day ahead.
  const daysAgo = (days: number) => new Date(`${addDays(today, -days)} 14:20`).getTime()
  for (const [id, kind, title, caption, size, given, listCents, cents, isMultiple] of packs) {
    store.packs.add({ id, kind, title, caption, size, given, listCents, cents, isMultiple })
  }
  store.spaceOffers.add({ size: 10, given: 0, cents: 10000, isHot: false })
  store.spaceOffers.add({ size: 50, given: 5, cents: 45000, isHot: true })
  store.spaceOffers.add({ size: 100, given: 20, cents: 80000, isHot: false })
  // Still open for three days, whereas the bags below closed 30 days ago.
  const aprons = addActivity(store, 'apron', '儿童防水绘画围裙', 1250, daysAgo(-3))
  const bags = addActivity(store, 'bag', '帆布画具手提袋', 990, daysAgo(30))

  // Takes the first two institutions by their order in the store, and fails if there are fewer.
  const [org, second] = store.orgs
  const orgId = org.id
  // Both periods span 90 days; this one is long over, the next has 60 days to go.
  store.freePeriods.add({ orgId, startDate: addDays(today, -400), endDate: addDays(today, -310) })
  store.freePeriods.add({ orgId: second.id, startDate: addDays(today, -30), endDate: addDays(today, 60) })
  store.quotaGifts.add({ orgId, kind: '视频流量包', title: '新用户赠送', size: 5, givenAt: daysAgo(400) })
  store.quotaGifts.add({ orgId, kind: '短信包', title: '新用户赠送', size: 100, givenAt: daysAgo(400) })
  // Matches the first day of each free period: 400 days ago for the first institution, 30 for the
  // others.
  for (const each of store.orgs) each.registeredAt = daysAgo(each === org ? 400 : 30)
  // More than the 100 messages given, but within the two packs of 500 ordered below.
  org.smsSent = 236

  const buyer = { orgId, userId: org.headMasterId }
  // Id of the pack, count and days ago. The ids must be among `packs`, and a count above 1 suits
  // only packs that can be bought several at a time.
  for (const [goodsId, count, days] of [
    [1036, 2, 120],
    [1046, 2, 75],
    [1053, 1, 20],
  ]) {
    store.orders.add({ ...buyer, goodsId, ...pricedPack(store, goodsId, count), paidAt: daysAgo(days) })
  }
  // The first teacher of the institution receives the parcels.
  const [{ id: teachId, name: teachName, phone: teachPhone }] = store.orgTeachers.where('orgId', orgId)
  const address = store.addresses.get(org.addressId)!
  const orgAddressName = fullAddressText(address)
  const receiver = { receiptOrgId: orgId, orgName: org.name, orgAddressName, teachId, teachName, teachPhone }
  // The bags were ordered ten days before their activity closed, and the aprons yesterday while
  // theirs is open.
  for (const [{ id: activityId, variants }, days] of [
    [bags, 40],
    [aprons, 1],
  ] as const) {
    const [{ id: goodsId, name: goodsName, cents, postageCents }] = variants
    // The first colour, whose minimum is 10. Postage is added once for the order, not for each
    // piece: 20 aprons at 1250 make 25000, and 25800 with 800 for 湖北省. A province without a rate
    // adds nothing.
    const price = { count: 20, cents: cents * 20 + (postageCents[address.province] ?? 0) }
    // Only the order older than a week has been shipped.
    const parcel = { activityId, ...receiver, isShipped: days > 7 }
    store.orders.add({ ...buyer, goodsId, goodsName, ...price, parcel, paidAt: daysAgo(days) })
  }
}
