/*
 * Finds exam offices, sites and sessions, and decides who may act on them and when. Lookups come
 * in two kinds: some return undefined when there is nothing, others throw Refused so that their
 * callers can go on with a real record. A session is pending, then approved, then ended, and the
 * guards and the sign-up page's state both depend on that. Rights are checked against the
 * institution that a record names.
 */
import type { MediaItem } from '@/records/mediaItem'
import { type Context, Refused } from '../../context'
import type { ExamApplication, ExamOffice, ExamSession, ExamSite, Id, Org } from '../../records'
import type { Store } from '../../store'
import { storedMediaIds } from '../teaching/teaching'

/** The owner of the pictures that every institution may put on a sign-up page. */
export const everybody = 0

/** The institution, for those of its members who look after its exams. */
export function examOrg({ store, memberOf, requireTag }: Context, orgId: Id): Org {
  // An exam administrator needs no tag; for other members requireTag decides.
  if (!memberOf(orgId).isKaoJiAdmin) requireTag(orgId, 'boss_tag', 'ceo_tag')
  return store.orgs.get(orgId)!
}

export function officeAt(store: Store, id?: Id | ''): ExamOffice {
  const office = store.examOffices.get(id)
  if (!office) throw new Refused('该考级办不存在，请从考级中心选择')
  return office
}

/**
 * Sites, sessions and applications all carry this pair, so any of them can be passed as it is.
 */
type OrgAtOffice = Pick<ExamApplication, 'orgId' | 'officeId'>

export const siteOf = (store: Store, { orgId, officeId }: OrgAtOffice) =>
  store.examSites.where('orgId', orgId).find((site) => site.officeId === officeId)

/**
 * A site that doesn't exist and one that isn't approved get the same refusal.
 */
export function approvedSite(store: Store, place: OrgAtOffice): ExamSite {
  const site = siteOf(store, place)
  if (site?.state !== '已通过') throw new Refused('贵机构还不是该考级办的考点')
  return site
}

export const sessionsOf = (store: Store, { orgId, officeId }: OrgAtOffice) =>
  store.examSessions.where('orgId', orgId).filter((session) => session.officeId === officeId)

export function sessionAt(store: Store, id: Id): ExamSession {
  const session = store.examSessions.get(id)
  if (!session) throw new Refused('该考级申请不存在或已撤销')
  return session
}

export function ownSession(context: Context, id: Id): ExamSession {
  const session = sessionAt(context.store, id)
  examOrg(context, session.orgId)
  return session
}

/**
 * A rejected session counts as pending too, so requireRunning reports it as not yet approved
 * rather than as ended.
 */
export const isPending = ({ state }: ExamSession) => state === '审核中' || state === '已驳回'

/** Refuses what only a session takes that is approved and hasn't ended. */
export function requireRunning(session: ExamSession): ExamSession {
  if (session.state !== '已通过') throw new Refused(isPending(session) ? '该考级申请尚未批准' : '考级已结束')
  return session
}

/**
 * Site 7 of an office with the code AB reads AB-KD7.
 */
export const siteRef = (store: Store, site: ExamSite) => `${officeAt(store, site.officeId).code}-KD${site.id}`

/**
 * The four characters between the code and the dash are the start of appliedOn, so session 12 may
 * read AB2024-12.
 */
export const sessionRef = (store: Store, { id, officeId, appliedOn }: ExamSession) =>
  `${officeAt(store, officeId).code}${appliedOn.slice(0, 4)}-${id}`

/** What a teacher's profile says of the exams. A rejected session counts at the current office only. */
export function examProfile(store: Store, { id: orgId, currentGeOfficeId }: Org) {
  const isRejected = ({ state }: ExamSite | ExamSession) => state === '已驳回'
  // Without a current office no session is reported, whereas a rejected site is looked for at all
  // offices.
  const sessions = currentGeOfficeId ? sessionsOf(store, { orgId, officeId: currentGeOfficeId }) : []
  return {
    currentGeOfficeId,
    officeId: store.examSites.where('orgId', orgId).find(isRejected)?.officeId,
    geSceneApplyId: sessions.find(isRejected)?.id,
  }
}

/**
 * Hands the id back, so that a check can stand where the value is needed, as in readContacts.
 */
export function memberIn(store: Store, orgId: Id, id: Id): Id {
  if (store.orgTeachers.get(id)?.orgId !== orgId) throw new Refused('该老师不存在')
  return id
}

export function readContacts(store: Store, sent: { orgId: Id; firstContactsId: Id | ''; secondContactsId: Id | '' }) {
  // An empty id means that no contact was chosen; it becomes undefined and isn't checked.
  const [firstContactId, secondContactId] = [sent.firstContactsId, sent.secondContactsId].map((id) =>
    id ? memberIn(store, sent.orgId, id) : undefined,
  )
  // The first test lets both contacts be left open without counting as the same person.
  if (firstContactId && firstContactId === secondContactId) throw new Refused('两位负责人不能是同一个人')
  return { firstContactId, secondContactId }
}

/** The pictures of a sign-up page: the institution's own, or those that are there for all. */
export const pagePictureIds = (store: Store, orgId: Id, medias: MediaItem[]) =>
  medias.flatMap((media) =>
    storedMediaIds(store, store.medias.get(media.mediaId)?.orgId === everybody ? everybody : orgId, [media]),
  )

export function entranceState(store: Store, { id, state, entrance }: ExamSession, now: Date) {
  if (!entrance) return '未创建'
  // The end of the session or of the sign-up period comes before the limit, so a full page that is
  // over reads as over. The moment of bmEndTime itself is still open.
  if (state === '已结束' || now.getTime() > entrance.bmEndTime) return '报名已结束'
  if (now.getTime() < entrance.bmStartTime) return '报名未开始'
  // Both 0 and 999 stand for no limit. With 30, the page is open at 29 candidates and full at 30.
  const isLimited = entrance.bmNum !== 0 && entrance.bmNum !== 999
  return isLimited && store.examCandidates.where('sessionId', id).length >= entrance.bmNum ? '名额已满' : '报名中'
}
