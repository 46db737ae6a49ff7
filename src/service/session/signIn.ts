import { go } from '@/app/history'
import { setPushTarget } from '@/plugins/push'
import type { Advertisement } from '@/records/advertisement'
import type { SignInReply } from '@/records/signIn'
import { getLogin } from '@/service/remote/environment'
import { req, TicketRefused } from '@/service/remote/requests'
import { loadTeacherProfile } from './profile'

/** A phone that can't register for notifications signs in all the same. */
export const registerForPush = (reply: SignInReply) => setPushTarget(reply).catch(console.warn)

/**
 * Takes the user of an accepted sign-in, who gave the phone number `num`, into the current institution. Answers
 * false when the user has to choose a role or an institution first, and is on the screen for it.
 */
export async function enterInstitution(reply: SignInReply, num: string): Promise<boolean> {
  const { id, ticket, mail = '', teacherId, phone, orgTeacherId, currentOrgId = 0 } = reply
  Object.assign(getLogin, { id, ticket, mail, num, orgId: '' })
  if (!reply.isTeacher) {
    if (reply.isHeadMaster) getLogin.orgId = reply.headMasterOrgId ?? ''
    await go('setrole')
    return false
  }
  Object.assign(getLogin, { teacherId, phone, orgTeacherId })
  registerForPush(reply)
  if (currentOrgId <= 0) {
    await go('TU67myorg')
    return false
  }
  await loadTeacherProfile(currentOrgId)
  return true
}

/** The institution's slides; none where they can't be had, for they must not keep a teacher from the day's work. */
export async function requestAdvertisement(): Promise<Advertisement> {
  try {
    const reply = await req('/leagueAdvertisement/advertisement', { orgId: getLogin.orgId })
    return { ...reply, imgList: reply.imgList ?? [] }
  } catch (error) {
    if (error instanceof TicketRefused) throw error
    return { imgList: [] }
  }
}
