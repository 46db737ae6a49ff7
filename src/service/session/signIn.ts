import type { ParamsOf } from '#contracts/index'
import { go } from '@/app/history'
import { describeDevice } from '@/plugins/device'
import { setPushTarget } from '@/plugins/push'
import type { Advertisement } from '@/records/advertisement'
import type { Id } from '@/records/id'
import type { SignInReply } from '@/records/signIn'
import { getLogin } from '@/service/remote/environment'
import { change, Failure, Refusal, req, TicketRefused } from '@/service/remote/requests'
import { loadTeacherProfile } from './profile'

/** Signs the user in. `pwd` is the password's digest. */
export async function signInWith(account: ParamsOf<'/user/login'>, options?: { quiet: boolean }) {
  const reply = await req('/user/login', account, options)
  if (!reply?.ticket) throw new Failure()
  return reply
}

/** Signs the user in on this phone, to the given institution or the last one. */
export const requestTicket = async (phone: string, pwd: string, orgId: Id, options?: { quiet: boolean }) =>
  signInWith({ phone, pwd, ...(await describeDevice()), orgId: orgId || undefined }, options)

/** A phone that can't register for notifications signs in all the same. */
export const registerForPush = (reply: SignInReply) => setPushTarget(reply).catch(console.warn)

/** Makes the user, who has registered an institution, its headmaster; gives their `orgTeacherId` there. */
export async function joinOwnInstitution(orgId: Id, teacherId: Id): Promise<Id> {
  const member = { orgId, teacherId, type: '注册机构' } as const
  // Joining twice does no harm, so after a lost reply the user can simply try again.
  const confirmation = { storesNothing: true } as const
  return (await change('/orgteacher/orgaddteacherbyorgidandteacherid', member, confirmation)).id
}

/** Where the user works. If the app was cut off between founding an institution and joining it, he joins it now. */
async function findPlace(reply: SignInReply) {
  const { currentOrgId = 0, orgTeacherId, isHeadMaster, headMasterOrgId, teacherId } = reply
  if (Number(currentOrgId) > 0) return { orgId: currentOrgId, orgTeacherId }
  if (!isHeadMaster || !headMasterOrgId) return
  try {
    return { orgId: headMasterOrgId, orgTeacherId: await joinOwnInstitution(headMasterOrgId, teacherId!) }
  } catch (error) {
    if (!(error instanceof Refusal)) throw error
  }
}

/** The institution's slides. If they can't be loaded there are none: they mustn't keep a teacher from working. */
async function requestAdvertisement(orgId: Id): Promise<Advertisement> {
  try {
    const reply = await req('/leagueAdvertisement/advertisement', { orgId })
    return { ...reply, imgList: reply.imgList ?? [] }
  } catch (error) {
    if (error instanceof TicketRefused) throw error
    return { imgList: [] }
  }
}

/**
 * Takes the user of an accepted sign-in, who gave the phone number `num`, into the current institution, and gives its
 * advertisement. Gives nothing when the user has to choose a role or an institution first, and is on the screen for it.
 */
export async function enterInstitution(reply: SignInReply, num: string): Promise<Advertisement | undefined> {
  const { id, ticket, mail = '', teacherId, phone, orgTeacherId } = reply
  Object.assign(getLogin, { id, ticket, mail, num, orgId: '' })
  // Who has yet to fill in his details is told by a push when an institution accepts him.
  registerForPush(reply)
  if (!reply.isTeacher) {
    if (reply.isHeadMaster) getLogin.orgId = reply.headMasterOrgId ?? ''
    await go('setrole')
    return
  }
  Object.assign(getLogin, { teacherId, phone, orgTeacherId })
  const place = await findPlace(reply)
  if (!place) {
    await go('TU67myorg')
    return
  }
  const profile = loadTeacherProfile(place.orgId, place.orgTeacherId)
  const [advertisement] = await Promise.all([requestAdvertisement(place.orgId), profile])
  return advertisement
}
