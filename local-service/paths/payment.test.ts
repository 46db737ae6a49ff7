/*
 * Checks through the request paths that orders are priced by the service and that uploads are held
 * to their quotas. Each test builds its own service and store with start, so changes to quotas or
 * orders stay within it. The object storage is shared by the module, though, so the second test
 * removes what it puts there.
 */
import { expect, onTestFinished, test } from 'vitest'
import { askAs } from '../../test/service/askAs'
import { newKey, objectStorage } from '../objects'
import { gigabyte } from '../rules/mall/quotas'
import { seed } from '../seed'
import { Service } from '../service'

function start() {
  const service = new Service({ seed })
  const { store } = service
  const [org, second] = store.orgs
  return { store, org, second, orgId: org.id, ask: askAs(service, '13800000001') }
}

test('an order is priced again, and checked against what is on sale', async () => {
  const { store, org, orgId, second, ask } = start()
  const [open, over] = store.goodsActivities
  const [{ id: teachId }] = store.orgTeachers.where('orgId', orgId)
  const pack = { orgId, userId: org.headMasterId, channel: 'ALIPAY', goodsId: 1036, num: 2, amount: 159.8 }
  const label = { teachName: '林', orgName: '校区', orgAddressName: '路', phone: '1' }
  const receiver = { teachId, receiptOrgId: orgId, receiptTeachId: teachId, ...label }
  // The spread comes first so that the later fields replace those of the package. The amounts fit
  // 12.5 apiece plus 8: ten cost 125 + 8 = 133 and nine 112.5 + 8 = 120.5, so the 125 tried below
  // is short by 8.
  const goods = { ...pack, ...receiver, id: open.id, goodsId: open.variants[0].id, num: 10, amount: 133 }
  // The first two orders are valid and have no errorMsg. The others change one of them just enough
  // to meet a single refusal; for the package, one cent too little suffices.
  for (const [order, refusal] of [
    [pack, undefined],
    [goods, undefined],
    [{ ...pack, amount: 159.79 }, '订单金额有误，请重新下单'],
    [{ ...pack, goodsId: 1037, amount: 2760 }, '该套餐每次只能购买一份'],
    [{ ...goods, amount: 125 }, '订单金额有误，请重新下单'],
    [{ ...goods, num: 9, amount: 120.5 }, '该款式可购买10~200件'],
    [{ ...goods, goodsId: open.variants[2].id }, '该款式暂不可购买'],
    [{ ...goods, id: over.id, goodsId: over.variants[0].id }, '活动已结束'],
    [{ ...goods, receiptOrgId: second.id }, '收货老师不在该机构'],
  ] as const) {
    expect((await ask('/payment/createYEEPAY', order)).errorMsg).toBe(refusal)
  }
})

test('uploads count outside a free period, videos against the video quota first', async () => {
  const { store, org, orgId, ask } = start()
  const megabyte = 1024 ** 2
  // Orders and invitations are cleared so that only the two quotas of 20 megabytes set below
  // count.
  for (const { id } of store.orders) store.orders.remove(id)
  for (const each of store.orgs) each.inviterOrgId = undefined
  org.storageSpace = 20 * megabyte
  // Gift sizes are in gigabytes, while storageSpace is in bytes, hence the division.
  store.quotaGifts.find(({ kind }) => kind === '视频流量包')!.size = (20 * megabyte) / gigabyte

  // Puts an object of real size into the storage and a media record beside it, without asking the
  // service. The record has no date, so the day is carried by the key alone.
  function upload(mediaType: 0 | 1, megabytes: number, day = new Date()) {
    const key = newKey(day, 1, '', 'bin')
    objectStorage.objects.set(key, { body: Buffer.alloc(megabytes * megabyte), type: '' })
    onTestFinished(() => objectStorage.remove(key))
    return store.medias.add({ orgId, mediaType, fileName: '', key, isDisabled: false })
  }
  // Answers in the order space, then video.
  const mayUpload = () =>
    Promise.all(
      ['空间流量', '视频流量'].map(async (type) => (await ask('/storageOrg/isUpload', { orgId, type })).result),
    )

  // These 30 megabytes fall on the last day of a free period and don't count. The 20 that follow
  // fill the space quota, while videos still have their own.
  upload(1, 30, new Date([...store.freePeriods][0].endDate))
  const picture = upload(1, 20)
  expect(await mayUpload()).toEqual([false, true])
  store.medias.remove(picture.id)
  // The video takes all 20 megabytes of the video quota and 10 of the space quota, so the latter
  // stands at 50% and both kinds still fit.
  upload(0, 30)
  expect(await mayUpload()).toEqual([true, true])
  const sized = { orgId, sizeType: 'GB' }
  expect(await ask('/storageOrg/getVideoStorageInfo', sized)).toMatchObject({ percent: '100%', chargeSpace: {} })
  // The free upload is listed apart: 30 / 1024 gigabytes is rounded to 0.03.
  expect(await ask('/storageOrg/getStorageInfo', sized)).toMatchObject({
    percent: '50%',
    outDateSpace: [{ used: '0.03' }],
  })
  // Ten more fill the space quota, and since the video quota is used up too, neither kind may be
  // uploaded.
  upload(1, 10)
  expect(await mayUpload()).toEqual([false, false])
})
