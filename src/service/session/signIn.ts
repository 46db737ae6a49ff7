import { go } from '@/app/history'
import { setPushTarget } from '@/plugins/push'
import { getLogin } from '@/service/remote/environment'
import { req, TicketRefused } from '@/service/remote/requests'
import { loadTeacherProfile } from './profile'

/** What the service answers to an accepted sign-in. */
export interface SignInReply {
  ticket: string
  id: number
  phone: string
  mail?: string
  posterText?: string
  isIosAuditAccount?: boolean
  isTeacher: boolean
  isHeadMaster: boolean
  /** The institution that the user heads. */
  headMasterOrgId?: number
  teacherId?: number
  orgTeacherId?: number
  /** 0 or less when the teacher belongs to no institution or was dismissed. */
  currentOrgId?: number
  tags?: string[]
  alias?: string
}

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

/** A picture of the advertisement, and what a tap on it opens. */
export interface Slide {
  url: string
  /** A tap opens the state `jumpRoute`; for "orgActivity" the activity `id`. */
  isClick?: boolean
  jumpRoute?: string
  id?: number
  /** A tap opens the page `path` of the mall's mini program. */
  isGoMiniProgram?: boolean
  path?: string
  /** Seconds, on the first slide: until the app goes on, and for which each slide is shown. */
  countDown?: number
  switchDown?: number
}

interface Advertisement {
  imgList: Slide[]
  countDown?: number
  switchDown?: number
}

/** The institution's slides; none where they can't be had, for they must not keep a teacher from the day's work. */
export async function requestAdvertisement(): Promise<Advertisement> {
  try {
    const reply = await req<Advertisement>('/leagueAdvertisement/advertisement', { orgId: getLogin.orgId })
    return { ...reply, imgList: reply.imgList ?? [] }
  } catch (error) {
    if (error instanceof TicketRefused) throw error
    return { imgList: [] }
  }
}
