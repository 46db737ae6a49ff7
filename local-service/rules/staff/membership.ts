/** How a teacher comes to an institution: by applying, or by being invited. */

import { membershipEvents } from '@/records/institution'
import { joinRequestTitle } from '@/records/message'
import { Refused } from '../../context'
import { sendPush } from '../../push'
import type { Id, Invitation, Org, Teacher } from '../../records'
import type { Store } from '../../store'
import { holdersOf, sendMessage } from '../notices/messages'
import { join, placesOf } from './members'
import { managerTags } from './rights'

const tellings = {
  accepted: '已同意您的加入申请',
  refused: '拒绝了您的加入申请',
  invited: '邀请您加入',
  dismissed: '已为您办理离职',
}

/** Leaves a notice in the teacher's list of institutions, and pushes it. */
export function tellOfMembership(store: Store, orgId: Id, teacher: Teacher, event: keyof typeof membershipEvents) {
  const text = store.orgs.get(orgId)!.name + tellings[event]
  teacher.orgNotices = [...(teacher.orgNotices ?? []), text]
  sendPush({ store }, { userId: teacher.userId, text, state: 'TU67myorg', orgNoticesType: membershipEvents[event] })
}

export const worksAt = (store: Store, orgId: Id, teacher: Teacher) =>
  placesOf(store, teacher).some((place) => place.orgId === orgId)

/** An application is stored as nothing but the managers' messages; these are the ones that wait for an answer. */
export const openRequestsOf = (store: Store, teacherId: Id) =>
  [...store.messages].flatMap((message) => {
    const { body } = message
    if (body.type !== '同意类' || body.teacherId !== teacherId || body.isAgreed !== undefined) return []
    return { message: { ...message, body }, orgId: store.orgTeachers.get(message.orgTeacherId)?.orgId }
  })

export const openRequestsTo = (store: Store, orgId: Id, teacherId: Id) =>
  openRequestsOf(store, teacherId)
    .filter((request) => request.orgId === orgId)
    .map(({ message }) => message)

export const invitationFrom = (store: Store, orgId: Id, teacher: Teacher) =>
  store.invitations.where('teacherId', teacher.id).find((invitation) => invitation.orgId === orgId)

export function applyTo(desk: { store: Store; now: Date }, org: Org, teacher: Teacher): void {
  const { store } = desk
  if (worksAt(store, org.id, teacher)) throw new Refused('您已经是该机构的老师')
  if (invitationFrom(store, org.id, teacher)) throw new Refused('该机构已邀请您加入，请在“我的机构”中同意')
  if (openRequestsTo(store, org.id, teacher.id).length) throw new Refused('您已申请加入该机构，请耐心等候')
  teacher.blockedOrgIds = teacher.blockedOrgIds?.filter((id) => id !== org.id)
  sendMessage(desk, holdersOf(store, org.id, ...managerTags), {
    category: '系统通知',
    title: joinRequestTitle,
    text: `${teacher.name}（${store.users.get(teacher.userId)!.phone}）申请加入${org.name}`,
    body: { type: '同意类', teacherId: teacher.id },
  })
}

/** The answer holds for all who were asked. */
export function closeRequests(store: Store, orgId: Id, teacherId: Id, isAgreed: boolean): void {
  for (const message of openRequestsTo(store, orgId, teacherId))
    store.messages.add({ ...message, body: { ...message.body, isAgreed } })
}

/** A second invitation replaces the first. */
export function invite(store: Store, orgId: Id, teacher: Teacher, names: Pick<Invitation, 'name' | 'aliasname'>) {
  if (worksAt(store, orgId, teacher)) throw new Refused('该老师已在本机构')
  if (teacher.blockedOrgIds?.includes(orgId)) throw new Refused('该老师已拒绝本机构的添加')
  const { name, aliasname } = names
  store.invitations.add({
    id: invitationFrom(store, orgId, teacher)?.id,
    orgId,
    teacherId: teacher.id,
    name,
    aliasname,
  })
  tellOfMembership(store, orgId, teacher, 'invited')
}

/** Both sides have agreed. The teacher has the names of the invitation, and no rights until a manager gives them. */
export function admit(store: Store, orgId: Id, teacher: Teacher) {
  const invitation = invitationFrom(store, orgId, teacher)
  store.invitations.remove(invitation?.id)
  closeRequests(store, orgId, teacher.id, true)
  const user = store.users.get(teacher.userId)!
  // Who comes back has a new place there, which the app has yet to switch to.
  if (user.currentOrgId === orgId && !worksAt(store, orgId, teacher)) user.currentOrgId = undefined
  const { name, aliasname } = invitation ?? teacher
  return join(store, orgId, { ...teacher, name, aliasname }, [])
}
