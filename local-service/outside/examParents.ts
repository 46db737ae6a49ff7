/*
 * Plays the parents of exam candidates, who sign a child up, pay the fee and send a photo. Signing
 * up creates the candidate unpaid; the other two steps then work on that record in either order.
 * Both require a running session and mark it as changed. The page offers sign-up only for sessions
 * whose entrance is open, and lists a candidate until the fee is paid and the photo is there.
 */
import { levelText } from '@/service/exams/levels'
import { dateToStr } from '@/service/values/days'
import { Refused } from '../context'
import type { ExamCandidate, Id } from '../records'
import {
  candidateAt,
  candidatesOf,
  enterCandidate,
  hasPaid,
  headmasterOf,
  identityOf,
  markChanged,
} from '../rules/exams/examCandidates'
import { entranceState, requireRunning, sessionAt, sessionRef } from '../rules/exams/exams'
import { studentOf } from '../rules/teaching/works'
import { button, choicesOf, form, list, type People } from '../sections'
import type { Service } from '../service'

type SignUp = Pick<ExamCandidate, 'sessionId' | 'enrollId' | 'idCard' | 'specialty' | 'level' | 'remark'>

/** On a session's sign-up page. The fee and the photo follow later. */
export function signUp({ store, now }: Service, { sessionId, ...entered }: SignUp) {
  const session = sessionAt(store, sessionId)
  // The state is worked out at the moment of signing up, since the entrance may have closed after
  // the form was drawn.
  const state = entranceState(store, session, now())
  if (state !== '报名中') throw new Refused(`不能报名：${state}`)
  if (!store.enrollments.get(entered.enrollId)) throw new Refused('该学员不存在')
  // Later keys win: what the parent entered overrides the same fields of the child's identity, and
  // the fixed fields override both. The institution's headmaster stands in when the session has no
  // first contact.
  const entry = {
    ...identityOf(store, entered.enrollId),
    ...entered,
    orgTeacherId: session.firstContactId ?? headmasterOf(store, session.orgId)!.id,
    idCardType: '身份证',
    country: '中国',
    ethnicGroup: '汉族',
    paidCents: 0,
  }
  enterCandidate(store, session, entry, dateToStr(now()))
  // Counted last, so a sign-up that was refused adds no view.
  session.entrance!.views++
  return '报名成功'
}

export function payExamFee({ store }: Service, { id }: { id: Id }) {
  const candidate = candidateAt(store, id)
  if (hasPaid(candidate)) throw new Refused('已经缴过费了')
  // Checked before the amount is written, so a refusal here leaves the candidate unpaid.
  markChanged(requireRunning(sessionAt(store, candidate.sessionId)))
  candidate.paidCents = candidate.feeCents
  return '已缴费'
}

export function sendPhoto({ store }: Service, { id }: { id: Id }) {
  const candidate = candidateAt(store, id)
  const session = requireRunning(sessionAt(store, candidate.sessionId))
  // One of two stock pictures is picked by sex; any value other than 男 gets the second.
  const key = `headIco/stu/${candidate.sex === '男' ? 'boy' : 'girl'}01.jpg`
  // The media record has to be added first, because the candidate keeps only its new id. Once that
  // id is set, the page stops offering the upload.
  candidate.photoId = store.medias.add({
    orgId: session.orgId,
    mediaType: 1,
    fileName: '登记照',
    key,
    isDisabled: false,
  }).id
  markChanged(session)
  return '已上传登记照'
}

export default {
  side: '家长',
  title: '考级学员的家长',
  sections({ store, now }) {
    const running = store.examSessions.filter(({ state }) => state === '已通过')
    const open = running.filter((session) => entranceState(store, session, now()) === '报名中')
    // Using `some` lists a child once even when the institution has several open sessions.
    const children = store.enrollments.filter(({ orgId }) => open.some((session) => session.orgId === orgId))
    // The set keeps a specialty from appearing twice when several offices offer it.
    const specialties = new Set([...store.examOffices].flatMap((office) => office.specialties))
    return [
      form(
        '在报名入口报名',
        {
          sessionId: { label: '考级', choices: choicesOf(open, (session) => sessionRef(store, session)) },
          enrollId: {
            label: '学员',
            choices: choicesOf(children, ({ id }) => studentOf(store, { enrollId: id }).name),
          },
          idCard: { label: '身份证', initial: '110101201606011234' },
          specialty: { label: '报考专业', choices: Array.from(specialties, (value) => ({ value, label: value })) },
          level: { label: '报考级别', type: 'number', initial: 1 },
          remark: { label: '备注', optional: true },
        },
        { 报名: signUp },
      ),
      list(
        '未办完的报名',
        running.flatMap((session) =>
          candidatesOf(store, session)
            .filter((candidate) => !hasPaid(candidate) || !candidate.photoId)
            .map((candidate) => ({
              text: `${candidate.name} ${candidate.specialty}${levelText(candidate.level)}`,
              note: sessionRef(store, session),
              value: `${candidate.feeCents / 100}元`,
              buttons: [
                ...(hasPaid(candidate) ? [] : [button('缴费', payExamFee, { id: candidate.id })]),
                ...(candidate.photoId ? [] : [button('上传登记照', sendPhoto, { id: candidate.id })]),
              ],
            })),
        ),
        '都已缴费并上传登记照',
      ),
    ]
  },
} satisfies People
