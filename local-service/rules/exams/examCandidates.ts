/*
 * Looks up and checks the students who are entered for an exam session, and stores them. A write
 * passes through enterCandidate, which makes its refusals before it changes anything, takes the
 * fee from the session's office and then flags the session for the office. Access by a caller
 * starts from the candidate's id and is decided by the session that he belongs to. Details for a
 * new entry can be drawn from an earlier one, with the profile as the fallback.
 */
import { getFullChars } from '@/service/text/pinyin'
import { type Context, Refused } from '../../context'
import type { ExamCandidate, ExamSession, Id } from '../../records'
import type { Store } from '../../store'
import { parentsOf } from '../students/followUp'
import { studentOf } from '../teaching/works'
import { officeAt, ownSession, requireRunning } from './exams'

export const candidatesOf = (store: Store, { id }: ExamSession) => store.examCandidates.where('sessionId', id)

export const submittedIn = (store: Store, session: ExamSession) =>
  candidatesOf(store, session).filter(({ isSubmitted }) => isSubmitted)

export function candidateAt(store: Store, id: Id): ExamCandidate {
  const candidate = store.examCandidates.get(id)
  if (!candidate) throw new Refused('该考级学员不存在或已被删除')
  return candidate
}

/**
 * The institution comes from the candidate's session, not from the request, so ownSession can
 * refuse a caller who doesn't look after its exams.
 */
export function ownCandidate(context: Context, id: Id) {
  const candidate = candidateAt(context.store, id)
  return { candidate, session: ownSession(context, candidate.sessionId) }
}

export const hasPaid = ({ paidCents, feeCents }: ExamCandidate) => paidCents === feeCents

/**
 * Payment is all or nothing: with a fee of 12000 cents, 0 and 12000 pass and 6000 is refused.
 */
export function checkPaid({ paidCents, feeCents }: Pick<ExamCandidate, 'paidCents' | 'feeCents'>) {
  if (paidCents !== 0 && paidCents !== feeCents) throw new Refused('应缴金额只能为0或等于实缴金额')
}

/** The office has to be told again once the candidates differ from what it has. */
export function markChanged(session: ExamSession) {
  // Other states stay: what was never submitted needs no second submission, and a session that is
  // already marked keeps its mark.
  if (session.submitState === '已提交') session.submitState = '重新提交'
}

/** A student as he was last entered for an exam, or else as his profile has him. */
export function identityOf(store: Store, enrollId: Id) {
  const student = studentOf(store, { enrollId })
  // The last entry in the table's order, from whichever session. Its fields are taken one by one:
  // an empty sex falls back to the profile, but an empty text in the other fields is kept.
  const last = store.examCandidates.filter((candidate) => candidate.enrollId === enrollId).at(-1)
  const name = last?.name ?? student.name
  return {
    name,
    pinyin: last?.pinyin ?? Array.from(name, getFullChars).join(' '),
    sex: last?.sex || (student.sex ? '男' : '女'),
    idCard: last?.idCard ?? student.idNumber ?? '',
    birthday: last?.birthday ?? student.birthday,
    phone: parentsOf(store, store.enrollments.get(enrollId)!).at(0)?.phone ?? '',
  } as const
}

/** The member who guides a candidate unless another is named. */
export function headmasterOf(store: Store, orgId: Id) {
  // The institution names its head by user id, so members are compared through their teacher's
  // userId, not by their own id.
  const { headMasterId } = store.orgs.get(orgId)!
  return store.orgTeachers
    .where('orgId', orgId)
    .find(({ teacherId }) => store.teachers.get(teacherId)?.userId === headMasterId)
}

type Entry = Omit<ExamCandidate, 'id' | 'sessionId' | 'enteredOn' | 'feeCents'>

/** Stores a new candidate, or what has changed of the `stored` one. */
export function enterCandidate(
  store: Store,
  session: ExamSession,
  entry: Entry,
  today: string,
  stored?: ExamCandidate,
) {
  requireRunning(session)
  const { enrollId, specialty, level, oldLevel = 0, idCard, paidCents } = entry
  const office = officeAt(store, session.officeId)
  // Level 1 has the first fee. A level outside the list gives undefined, which is refused below.
  const feeCents = office.feeCents[level - 1]
  if (store.enrollments.get(enrollId)?.orgId !== session.orgId) throw new Refused('该学员不存在')
  if (!office.specialties.includes(specialty)) throw new Refused('本场考级没有该专业')
  if (feeCents === undefined) throw new Refused('本场考级没有该级别')
  if (level <= oldLevel) throw new Refused('报考级别必须大于原有级别')
  if (entry.idCardType === '身份证' && !/^(\d{15}|\d{17}[\dXx])$/.test(idCard)) throw new Refused('身份证号填写有误')
  checkPaid({ paidCents, feeCents })
  // The stored candidate is left out by identity, so callers must pass the table's own object, not
  // a copy; a copy would be its own rival. Other specialties don't clash.
  const rivals = candidatesOf(store, session).filter((other) => other !== stored && other.specialty === specialty)
  if (rivals.some((other) => other.enrollId === enrollId || other.idCard === idCard)) {
    throw new Refused(`该学员已报考本场的${specialty}，请勿重复录入`)
  }
  // Comes after the checks, so that a refused entry leaves the session's state alone.
  markChanged(session)
  // The order of the spreads matters: a stored candidate keeps its id and first enteredOn, the
  // entry overrides the rest, and the session and fee can't be set by the entry.
  return store.examCandidates.add({ enteredOn: today, ...stored, ...entry, sessionId: session.id, feeCents })
}
