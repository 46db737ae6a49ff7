import { type Actions, Refused } from '../../context'

export default {
  /** A new charge starts with the standard's first pack of class hours. */
  getpricestandardnamebypricestandardid({ priceStandardId }, { store, memberOf }) {
    const standard = store.priceStandards.get(priceStandardId)
    if (!standard) throw new Refused('收费标准不存在或已被删除')
    memberOf(standard.orgId)
    const pack = standard.pricePack.find(({ buyNum }) => buyNum > 0)
    return {
      priceStandardName: { name: standard.name, times: pack && pack.buyNum + pack.giveNum, coursePrice: pack?.price },
    }
  },
} satisfies Actions<'pricestandard'>
