/*
 * Plays the platform's operator, who gives out the invitation code and opens online payment for
 * institutions.
 */
import { Refused } from '../context'
import type { Id } from '../records'
import { generalCodes } from '../rules/mall/referrals'
import { button, list, type People } from '../sections'
import type { Service } from '../service'

export function openOnlinePayment({ store }: Service, { orgId }: { orgId: Id }) {
  const org = store.orgs.get(orgId)
  if (!org) throw new Refused('该机构不存在')
  // The page lists institutions by this same flag, so one that was opened disappears from it.
  // Opening it again changes nothing.
  org.isOpenPay = true
  return `已为${org.name}开通在线收款，重新打开应用后生效`
}

export default {
  side: '平台',
  title: '运营方',
  // The code shown is the first of the general ones. Institutions are reversed, which puts the
  // last stored on top.
  sections: ({ store }) => [
    list('邀请码', [{ text: '创建机构时填写', value: generalCodes[0] }], ''),
    list(
      '开通在线收款',
      store.orgs
        .filter(({ isOpenPay }) => !isOpenPay)
        .map(({ id: orgId, name, headMasterId }) => ({
          text: name,
          note: `校长 ${store.users.get(headMasterId)?.phone ?? ''}`,
          buttons: [button('开通', openOnlinePayment, { orgId })],
        }))
        .reverse(),
      '所有机构都已开通',
    ),
  ],
} satisfies People
