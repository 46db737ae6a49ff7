/*
 * Shows teachers the institutions they work at, have left, applied to, were invited by or blocked,
 * and carries out their answers to these. The state is spread over the store: membership rows,
 * invitations, open requests kept as messages, and blockedOrgIds on the teacher. The lists are
 * worked out afresh from these on each request, so the actions change only the records and no
 * list.
 */
import { type Actions, type Context, Refused } from '../../context'
import type { Id, Teacher } from '../../records'
import { orgWithCode } from '../../rules/mall/referrals'
import { holdersOf, sendMessage } from '../../rules/notices/messages'
import { placesOf } from '../../rules/staff/members'
import { admit, applyTo, invitationFrom, openRequestsOf, openRequestsTo, worksAt } from '../../rules/staff/membership'
import { isManager, managerTags } from '../../rules/staff/rights'
import { fullAddressText } from '../../rules/values/addresses'
import type { Store } from '../../store'

/**
 * A user can have an account without a teacher record; actions that need one go through here and
 * get a Teacher that isn't undefined.
 */
function teacherOf({ teacher }: Context): Teacher {
  if (!teacher) throw new Refused('您尚未填写个人信息')
  return teacher
}

function orgRow(store: Store, orgId: Id) {
  const { name, logoLink, inviteCode } = store.orgs.get(orgId)!
  return { orgId, orgName: name, logoLink, code: inviteCode }
}

/**
 * Rows of institutions that were left stay in orgTeachers, so a row without current work there
 * means a former place. The Set keeps a teacher with several rows at one institution from being
 * listed twice.
 */
const formerOrgIds = (store: Store, teacher: Teacher) =>
  [...new Set(store.orgTeachers.where('teacherId', teacher.id).map(({ orgId }) => orgId))].filter(
    (orgId) => !worksAt(store, orgId, teacher),
  )

/** The institutions where a teacher doesn't work, but might. */
function otherLists(store: Store, teacher: Teacher) {
  // Requests without an orgId become empty arrays, which flatMap drops.
  const appliedTo = new Set(openRequestsOf(store, teacher.id).flatMap(({ orgId }) => orgId ?? []))
  const blocked = teacher.blockedOrgIds ?? []
  function formerRow(orgId: Id) {
    const { orgName, code } = orgRow(store, orgId)
    return { orgName, orgCode: code, state: appliedTo.has(orgId) ? '待审核' : '未提交' }
  }
  // A former institution is in leaveOrgList or in blackOrgList, never in both. An institution with
  // an open application shows 待审核 in either.
  return {
    orgApplyList: store.invitations.where('teacherId', teacher.id).map(({ orgId }) => orgRow(store, orgId)),
    teacherApplyList: Array.from(appliedTo, (orgId) => orgRow(store, orgId)),
    leaveOrgList: formerOrgIds(store, teacher)
      .filter((orgId) => !blocked.includes(orgId))
      .map(formerRow),
    blackOrgList: blocked.map(formerRow),
  }
}

export default {
  getorginfolistbyuserid({ userId }, { store, user, teacher, requireSelf }) {
    requireSelf(userId)
    // Without a teacher record there are no other lists either, only the empty one.
    if (!teacher) return { orgInfoList: [] }
    const orgInfoList = placesOf(store, teacher).map((place) => {
      const address = store.addresses.get(store.orgs.get(place.orgId)!.addressId)
      return {
        ...orgRow(store, place.orgId),
        isSelected: place.orgId === user.currentOrgId,
        province: address?.province ?? '',
        orgAddressName: fullAddressText(address),
        isGuanLi: isManager(place),
      }
    })
    // The splice empties the stored notices while returning them, so each is delivered once and a
    // second request gets an empty list.
    return { orgInfoList, ...otherLists(store, teacher), noticesList: teacher.orgNotices?.splice(0) ?? [] }
  },

  orgNoticesSet({ id: orgId, type }, context) {
    const { store } = context
    const teacher = teacherOf(context)
    // Type 3 withdraws the teacher's own open applications. The answer is false if they work there
    // by now, since nothing is left to withdraw from.
    if (type === 3) {
      for (const { id } of openRequestsTo(store, orgId, teacher.id)) store.messages.remove(id)
      return !worksAt(store, orgId, teacher)
    }
    // The invitation is fetched before it is answered, because the message below still needs its
    // name. Without one nothing changes and the answer is false.
    const invitation = invitationFrom(store, orgId, teacher)
    if (!invitation) return false
    // Type 1 accepts; any type other than 1 and 3 declines.
    if (type === 1) admit(store, orgId, teacher)
    else store.invitations.remove(invitation.id)
    // Those who hold a manager tag at the institution are told of either answer.
    sendMessage(context, holdersOf(store, orgId, ...managerTags), {
      category: '系统通知',
      title: type === 1 ? '老师已加入' : '老师拒绝加入',
      text: `${invitation.name}${type === 1 ? '已同意加入本机构，请为其设置权限' : '拒绝了本机构的邀请'}`,
      body: { type: '文字展示类' },
    })
    return true
  },

  useraddorgbycode({ userId, code }, context) {
    context.requireSelf(userId)
    const org = orgWithCode(context.store, code)
    if (!org) throw new Refused('机构代码不存在，请核对后重新输入')
    applyTo(context, org, teacherOf(context))
    return true
  },

  /** Only an institution that was left can be put on the list; its invitation goes with that. */
  setBlackList({ type, orgCode }, context) {
    const { store } = context
    const teacher = teacherOf(context)
    const org = orgWithCode(store, orgCode)
    // An unknown code and an institution that was never left both give false instead of a refusal.
    if (!org || !formerOrgIds(store, teacher).includes(org.id)) return false
    // The institution is taken out first in both cases, so blocking twice leaves no duplicate:
    // with 3 and 5 blocked, blocking 3 again gives 5, 3 and unblocking it gives 5.
    const others = teacher.blockedOrgIds?.filter((id) => id !== org.id) ?? []
    teacher.blockedOrgIds = type === '加入' ? [...others, org.id] : others
    if (type === '加入') store.invitations.remove(invitationFrom(store, org.id, teacher)?.id)
    return true
  },
} satisfies Actions<'organization'>
