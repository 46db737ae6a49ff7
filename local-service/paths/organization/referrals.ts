/*
 * Tells which institution invited another and records it. The link is inviterOrgId on the invited
 * one, set at the founding by create or afterwards by submitOrgInvite.
 */
import type { Inviter } from '@/records/institution'
import { type Actions, Refused } from '../../context'
import type { Org } from '../../records'
import { orgWithCode } from '../../rules/mall/referrals'
import { managerTags } from '../../rules/staff/rights'

/**
 * No institution gives an empty object instead of a refusal, so callers test for invitationCode.
 */
const asInviter = (org?: Org): Inviter =>
  org ? { img: org.logoLink, name: org.name, invitationCode: org.inviteCode } : {}

export default {
  hasBeenInvited({ orgId }, { store, memberOf }) {
    memberOf(orgId)
    return asInviter(store.orgs.get(store.orgs.get(orgId)!.inviterOrgId))
  },

  getIfThereIsAOrg({ invitationCode }, { store, teacher }) {
    if (!teacher) throw new Refused('您尚未填写个人信息')
    return asInviter(orgWithCode(store, invitationCode))
  },

  submitOrgInvite({ invitationCode, orgId }, { store, requireTag }) {
    requireTag(orgId, ...managerTags)
    const org = store.orgs.get(orgId)!
    const inviter = orgWithCode(store, invitationCode)
    // An inviter is final, whether it came from the founding or from an earlier call.
    if (org.inviterOrgId) throw new Refused('邀请码已提交，不可更改')
    if (!inviter) throw new Refused('无效邀请码，请重新输入。')
    if (inviter === org) throw new Refused('不能填写本机构的邀请码')
    // Two institutions can't invite each other: if 5 invited 8, then 5 can't name 8 as its
    // inviter.
    if (inviter.inviterOrgId === orgId) throw new Refused('该机构是您邀请的，不能互相邀请')
    org.inviterOrgId = inviter.id
    return true
  },
} satisfies Actions<'organization'>
