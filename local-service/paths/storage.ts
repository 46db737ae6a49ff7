/*
 * Lists the space packages on offer and the additions to an organisation's space and video quotas,
 * page by page. Gifts and purchases are first brought into the common shape of Addition, so that
 * they can be joined, sorted and cut together. Money and moments are turned into text only after
 * that, for the rows of the asked page.
 */
import type { PackType } from '@/records/mall'
import { yuanText } from '@/service/fees/money'
import { dateToStr, momentText, timeOf } from '@/service/values/days'
import type { Actions, Context } from '../context'
import type { Id } from '../records'
import { purchasesOf } from '../rules/mall/orders'
import { giftsOf, gigabyte, registrationGift } from '../rules/mall/quotas'
import { gigabytesForReferral } from '../rules/mall/referrals'

/** Something that was added to a quota; `at` in milliseconds. */
interface Addition {
  titleInfo: string
  sendInfo: string
  /**
   * A gift has 0 here, and getSpaceList shows 赠送 in place of a price for it.
   */
  cents: number
  at?: number
}

const gift = (title: string, size: number, at?: number): Addition => ({
  titleInfo: `${title} ${size}GB`,
  sendInfo: '',
  cents: 0,
  at,
})

/**
 * A purchase without a quota, or with one of another kind, yields an empty list and so drops out.
 */
const bought = (context: Context, orgId: Id, kind: PackType): Addition[] =>
  purchasesOf(context, orgId).flatMap(({ quota, cents, paidAt }) =>
    quota?.kind === kind
      ? {
          titleInfo: `购买${kind} ${quota.bought}GB`,
          sendInfo: quota.given ? `送${quota.given}GB` : '',
          cents,
          at: paidAt,
        }
      : [],
  )

/**
 * Newest first; an addition without a moment counts as 0 and sinks to the end. Pages count from 1,
 * so page 2 with num 10 takes the entries at index 10 to 19.
 */
const pageOf = (additions: Addition[], page: number, num: number) =>
  additions.toSorted((a, b) => (b.at ?? 0) - (a.at ?? 0)).slice((page - 1) * num, page * num)

export default {
  getBuySpaceInfo({ orgTeacherId }, { store, memberOf }) {
    memberOf(store.orgTeachers.get(orgTeacherId)?.orgId)
    const spaceList = [...store.spaceOffers].map(({ id, size, given, cents, isHot }) => ({
      id,
      buySpace: size,
      giveSpace: given,
      price: cents / 100,
      isHot,
    }))
    return { spaceList, payMode: '0' }
  },

  getSpaceList({ orgId, type, page, num }, context) {
    const { store, memberOf } = context
    memberOf(orgId)
    // The keys are the values of type that a caller can ask for. Type 1 has no key of its own
    // because it joins all the others.
    const byType = {
      2: bought(context, orgId, '空间流量包'),
      3: [gift('注册有礼', registrationGift(context, orgId) / gigabyte, store.orgs.get(orgId)!.registeredAt)],
      4: store.orgs
        .filter(({ inviterOrgId }) => inviterOrgId === orgId)
        .map(({ name, registeredAt }) => gift(`推荐${name}`, gigabytesForReferral, registeredAt)),
    }
    const additions = type === 1 ? Object.values(byType).flat() : byType[type]
    const buyList = pageOf(additions, page, num).map(({ cents, at, ...row }) => ({
      ...row,
      data: at ? dateToStr(at) : '',
      time: at ? timeOf(at) : '',
      priceInfo: cents ? `¥ ${yuanText(cents)}` : '赠送',
    }))
    // The total counts the additions before paging, so that a caller can work out the number of
    // pages.
    return { buyList, totalNum: additions.length }
  },

  getVideoSpaceList({ orgId, type, page, num }, context) {
    context.memberOf(orgId)
    const byType = {
      购买: bought(context, orgId, '视频流量包'),
      赠送: giftsOf(context, orgId, '视频流量包').map(({ title, size, givenAt }) => gift(title, size, givenAt)),
    }
    const additions = type === '全部' ? Object.values(byType).flat() : byType[type]
    // Unlike the space list, a gift shows its amount of 0 as money here.
    const buyList = pageOf(additions, page, num).map(({ cents, at, ...row }) => ({
      ...row,
      date: at ? momentText(at) : '',
      priceInfo: yuanText(cents),
    }))
    return { buyList, totalNum: additions.length }
  },
} satisfies Actions<'storage'>
