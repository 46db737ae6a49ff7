/** A course's fee standard in its older form, where the price packs are price tables. */

import type { ReceivedOf } from '#contracts/index'
import { type Actions, Refused } from '../../context'
import type { Id, PricePack } from '../../records'
import { managedIn, ownIn } from '../../rules/fees/priceStandards'

type SentTable = ReceivedOf<'/pricestandard/classStandEdit'>['priceList'][number]

/**
 * Supplies what a price table can't express. The original price of '0' is a starting value that
 * `readTable` raises to the table's price.
 */
const newPack = (id: Id) =>
  ({
    id,
    giveNum: 0,
    originalPrice: '0',
    leaveNum: '不限次数',
    stuPayLimit: '不限',
    hasSee: true,
    remarks: '',
  }) as const

/** What a table doesn't say stays as the pack has it. */
function readTable(
  sent: SentTable,
  pack: Omit<PricePack, 'name' | 'buyNum' | 'validTime' | 'price' | 'hasMaterialCost'>,
) {
  const { name, classHour: buyNum, time, price, isInclude: hasMaterialCost } = sent
  // Reads the leading number and ignores the unit: '3月' gives 3 and '0月' gives 0. A text without a
  // number gives NaN, which the checks below treat like 0.
  const duration = Number.parseInt(time, 10)
  if (!name.trim()) throw new Refused('请填写名称')
  // Given hours can't be seen in a table, yet they count here, so a stored pack with only given
  // hours can still be saved.
  if (!buyNum && !pack.giveNum && !duration) throw new Refused('课时数量或有效时长必填其一')
  if (buyNum > 999) throw new Refused('课时数量不能超过999次')
  if (duration > 99) throw new Refused('有效时长不能超过99，请改用更大的单位')
  // Keeps the original price from falling below the price: '0' with a price of '1200' becomes
  // '1200', while '1500' stays.
  const originalPrice = Number(price) > Number(pack.originalPrice) ? price : pack.originalPrice
  // No duration is stored as 无期限, which `getClassStand` turns back into '0月', so the value
  // survives a round trip.
  return { ...pack, name, buyNum, validTime: duration ? time : '无期限', price, originalPrice, hasMaterialCost }
}

export default {
  getClassStand({ id }, context) {
    const standard = ownIn(context, context.store.priceStandards, id)
    return {
      name: standard.name,
      price: standard.unitPriceStandard,
      auditionPrice: standard.singleTryCoursePrice,
      remark: standard.remarks,
      priceList: standard.pricePack.map(({ id, name, buyNum, validTime, price, hasMaterialCost }) => ({
        ...{ id, name, price },
        classHour: buyNum,
        time: validTime === '无期限' ? '0月' : validTime,
        isInclude: hasMaterialCost,
      })),
    }
  },

  classStandEdit({ id, name, price, auditionPrice, priceList, remark }, context) {
    const { store } = context
    const standard = managedIn(context, store.priceStandards, id)
    if (!name.trim()) throw new Refused('请填写名称')
    if (!priceList.length) throw new Refused('请至少添加一个价格表')
    // The sent list replaces the stored one whole, unlike edits with marks: a pack that isn't in
    // it is gone. A table whose id this standard doesn't have becomes a new pack with a new id.
    // All tables are read before the standard is changed.
    const pricePack = priceList.map((table) =>
      readTable(table, standard.pricePack.find((pack) => pack.id === table.id) ?? newPack(store.newId())),
    )
    const prices = { unitPriceStandard: price, singleTryCoursePrice: auditionPrice || '0' }
    Object.assign(standard, { name, ...prices, pricePack, remarks: remark })
    return true
  },
} satisfies Actions<'pricestandard'>
