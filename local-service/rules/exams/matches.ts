/** Competitions, their rounds, and the entries that institutions collect for them. */

import { type CompetitorField, type EnrollStates, type RoundState, roundClosed } from '@/records/match'
import { type Context, Refused } from '../../context'
import type { Enrollment, Id, Match, MatchEntry, MatchFee, OrgRound, OrgTeacher, Student } from '../../records'
import type { Store } from '../../store'
import { holdersOf, sendMessage } from '../notices/messages'
import { parentsOf } from '../students/followUp'
import { sexText } from '../students/students'

/** Competitions are the managers' business. */
export const matchManager = ({ requireTag }: Context, orgId: Id) => requireTag(orgId, 'guanli_tag')

export function matchOf(store: Store, matchId: Id): Match {
  const match = store.matches.get(matchId)
  if (!match) throw new Refused('该赛事不存在')
  return match
}

/**
 * An application is enough; nothing else about it is looked at.
 */
export const hasJoined = (store: Store, orgId: Id, matchId: Id) =>
  store.matchApplications.where('matchId', matchId).some((each) => each.orgId === orgId)

/**
 * Rounds count from 1 and the list from 0. The moment of endsAt still belongs to the round, and a
 * competition that is over closes all of its rounds. Unless it is over, the round must exist, or
 * reading endsAt throws.
 */
export const roundState = ({ isOver, rounds }: Match, round: number, now: Date): RoundState =>
  !isOver && now.getTime() <= rounds[round - 1].endsAt ? '进行中' : '已截止'

export function requireOpenRound(match: Match, round: number, now: Date): void {
  if (roundState(match, round, now) === '已截止') throw new Refused(roundClosed)
}

/**
 * The order decides: an institution that takes part stays so after round 1 has closed, until the
 * competition is over. Only an open offer can be unseen, and one that the member has seen gives an
 * empty text.
 */
export function offerState(store: Store, match: Match, { id, orgId }: OrgTeacher, now: Date) {
  if (!match.isOver && hasJoined(store, orgId, match.id)) return '参赛中'
  if (roundState(match, 1, now) === '已截止') return '已截止'
  return match.seenBy.includes(id) ? '' : '未查看'
}

/** What a member's profile says of competitions. */
export function matchFlags(store: Store, member: OrgTeacher, now: Date) {
  const states = [...store.matches].map((match) => offerState(store, match, member, now))
  return { isMatchJoin: states.includes('参赛中'), isMatchNotview: states.includes('未查看') }
}

/** The competition of a round that the caller's institution takes part in. */
export function joinedMatch(context: Context, { orgId, matchId, round }: OrgRound): Match {
  matchManager(context, orgId)
  const match = matchOf(context.store, matchId)
  if (!hasJoined(context.store, orgId, matchId)) throw new Refused('请先申请加入该赛事')
  // Later steps such as feesOf index the rounds without a check of their own, so a round that
  // isn't there has to be stopped here.
  if (!match.rounds[round - 1]) throw new Refused('该轮比赛尚未开始')
  return match
}

/**
 * Leaves out the competition, so it is only right on records already narrowed by matchId, as both
 * callers do.
 */
const isIn = (key: OrgRound) => (each: OrgRound) => each.orgId === key.orgId && each.round === key.round

export const linkOf = (store: Store, key: OrgRound) => store.matchLinks.where('matchId', key.matchId).find(isIn(key))

export function requireLink(store: Store, key: OrgRound) {
  const link = linkOf(store, key)
  if (!link) throw new Refused('请首先创建本轮报名链接。')
  return link
}

export const entriesIn = (store: Store, key: OrgRound) =>
  store.matchEntries.where('matchId', key.matchId).filter(isIn(key))

export const studentEntries = (store: Store, key: OrgRound, enrollId: Id) =>
  entriesIn(store, key).filter((entry) => entry.enrollId === enrollId)

/** The round's categories, at the institution's own fees once it has set them. */
export function feesOf(store: Store, key: OrgRound): MatchFee[] {
  const own = linkOf(store, key)?.fees
  const { categories } = matchOf(store, key.matchId).rounds[key.round - 1]
  // The standard list decides which categories exist and in what order. With standards A 100 and B
  // 200 and an own fee of 150 for A, the result is A 150 and B 200; an own fee under a name that
  // isn't in the list is dropped.
  return categories.map((standard) => own?.find(({ name }) => name === standard.name) ?? standard)
}

export function feeFor(store: Store, key: OrgRound, category: string): number {
  const fee = feesOf(store, key).find(({ name }) => name === category)
  if (!fee) throw new Refused('该参赛类别不存在')
  return fee.cents
}

/**
 * Round 1 is open to everyone. Later rounds look one round back only, and only at entries through
 * the same institution: for round 3, an advance from round 2 counts.
 */
export const hasQualified = (store: Store, key: OrgRound, enrollId?: Id) =>
  key.round === 1 ||
  entriesIn(store, { ...key, round: key.round - 1 }).some((entry) => entry.hasAdvanced && entry.enrollId === enrollId)

/** A student of the institution who may enter the round. */
export function competitor(store: Store, key: OrgRound, enrollId: Id): Enrollment {
  const enrollment = store.enrollments.get(enrollId)
  // An unknown enrollment and one of another institution are refused alike.
  if (enrollment?.orgId !== key.orgId) throw new Refused('该学员不存在')
  if (!hasQualified(store, key, enrollId)) throw new Refused('该学员未在上一轮晋级')
  return enrollment
}

/**
 * A teacher is optional, so an unset id passes.
 */
export function requireTeacher(store: Store, orgId: Id, orgTeacherId?: Id): void {
  if (orgTeacherId && store.orgTeachers.get(orgTeacherId)?.orgId !== orgId)
    throw new Refused('所选老师不是本机构的老师')
}

export function ownEntry(context: Context, { orgId, enrollRecordId }: { orgId: Id; enrollRecordId: Id }): MatchEntry {
  matchManager(context, orgId)
  const entry = context.store.matchEntries.get(enrollRecordId)
  // The entry's own institution must be the one whose rights were checked above; otherwise a
  // manager of one could reach the entries of another.
  if (entry?.orgId !== orgId) throw new Refused('该报名记录不存在')
  return entry
}

/**
 * A number counts the submissions, while an entry that was sent back holds a text instead and can
 * be changed again.
 */
export const isSubmitted = ({ submission }: MatchEntry) => typeof submission === 'number'

export function requireUnsubmitted(entry: MatchEntry): void {
  if (isSubmitted(entry)) throw new Refused('该报名已提交，如需修改请联系主办方打回')
}

export function statesOfEntry(store: Store, { paymentId, payType, worksId, submission }: MatchEntry): EnrollStates {
  // An online payment that is still waiting outweighs the entry's payType in chargeState.
  const isWaiting = store.onlinePayments.get(paymentId)?.state === '未核销'
  return {
    chargeState: isWaiting ? '未核销' : payType === '未支付' ? '未缴费' : '已缴费',
    uploadState: store.medias.get(worksId) ? '已上传' : '未上传',
    submitState: submission === 'sentBack' ? '已打回' : submission ? `第${submission}次提交` : '未提交',
  }
}

/** Gives all of a student's entries of a round the same parent, or the same photo. */
export function setForStudent(
  store: Store,
  key: OrgRound,
  enrollId: Id,
  held: Pick<MatchEntry, 'parentId' | 'photoId'>,
) {
  // Only the keys present in held are written, so passing a parent alone keeps the photo. A key
  // that is present but undefined clears the field.
  for (const entry of studentEntries(store, key, enrollId)) store.matchEntries.add({ ...entry, ...held })
}

/** A parent's entry, and its payment, are a student's from now on. */
export function tieEntry(store: Store, entry: MatchEntry, enrollment: Enrollment): void {
  const { id: enrollId } = enrollment
  // Has to be read before the entry is stored under the student, or it could find that same entry.
  // The entry itself serves as the key, since it carries the competition, round and institution.
  const [earlier] = studentEntries(store, entry, enrollId)
  const parents = parentsOf(store, enrollment)
  // The parent who signed up is recognised by phone; if none matches, the first parent stands in.
  const parent = parents.find(({ phone }) => phone === entry.applicant?.parent.phone) ?? parents[0]
  // An earlier entry's parent goes before the one found by phone, so that the student's entries of
  // the round agree. The photo comes from the earlier entry alone.
  store.matchEntries.add({ ...entry, enrollId, parentId: earlier?.parentId ?? parent?.id, photoId: earlier?.photoId })
  // An entry without an online payment has nothing more to move.
  const payment = store.onlinePayments.get(entry.paymentId)
  if (payment) store.onlinePayments.add({ ...payment, enrollId })
}

/**
 * Gives undefined for an entry that isn't tied to a student yet, which tellOfEntry relies on to
 * fall back to the applicant.
 */
export const studentOfEntry = (store: Store, { enrollId }: MatchEntry) =>
  store.students.get(store.enrollments.get(enrollId)?.stuId)

/** A profile under the names that competitions give its fields. */
export const competitorProfile = (student: Student): Record<CompetitorField, string> => ({
  name: student.name,
  sex: sexText(student.sex),
  birthday: student.birthday,
  idType: student.idType ?? '',
  idNumber: student.idNumber ?? '',
  school: student.schoolName,
  grade: student.gradeName ?? '',
  nationality: student.nationality ?? '',
  nation: student.nation ?? '',
})

/** The managers learn what others have done to an entry. */
export function tellOfEntry(desk: { store: Store; now: Date }, entry: MatchEntry, title: string, what: string): void {
  const { store } = desk
  // An entry without a student must have an applicant, or this throws before a message is sent.
  const { name } = studentOfEntry(store, entry) ?? entry.applicant!.child
  sendMessage(desk, holdersOf(store, entry.orgId, 'guanli_tag'), {
    category: '系统通知',
    title,
    text: `${name}（${matchOf(store, entry.matchId).name} ${entry.category}）${what}，请到赛事中心查看。`,
    body: { type: '文字展示类' },
  })
}
