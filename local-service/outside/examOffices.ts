/*
 * Plays the exam office: it decides on applications for sites and sessions, issues tickets,
 * records results and closes sessions. Applications start in 审核中 and move to 已通过 or 已驳回; for a
 * session, 已通过 also means running, until it is ended. Tickets and closing need candidates that
 * were submitted, and so do results. The page reads the same states to decide which rows and
 * buttons to offer, while the handlers check again on the store.
 */
import { levelText } from '@/service/exams/levels'
import { addDays, dateToStr } from '@/service/values/days'
import { Refused } from '../context'
import type { ExamApplication, ExamCandidate, ExamSession, Id } from '../records'
import { candidateAt, submittedIn } from '../rules/exams/examCandidates'
import { officeAt, requireRunning, sessionAt, sessionRef } from '../rules/exams/exams'
import { button, choicesOf, form, list, type People } from '../sections'
import type { Service } from '../service'
import type { Store } from '../store'

/** The application for a site or a session that waits for an answer. */
function inReview(store: Store, id: Id) {
  // Sites are looked up before sessions, so an id found in both would resolve to the site.
  const application = store.examSites.get(id) ?? store.examSessions.get(id)
  // The optional chaining makes an unknown id fail in the same way as an application already
  // decided, so neither can be decided twice.
  if (application?.state !== '审核中') throw new Refused('该申请不在审核中')
  return application
}

/** A session is held in 30 days; a first office becomes the institution's current one. */
export function approve({ store, now }: Service, { id }: { id: Id }) {
  const application = inReview(store, id)
  application.state = '已通过'
  // An office already in use stays: approving an application to a second one does not switch the
  // institution over.
  store.orgs.get(application.orgId)!.currentGeOfficeId ??= application.officeId
  // The presence of `appliedOn` tells a session from a site. One approved on 1 March gets 31 March
  // as its exam day and 21 March as its deadline.
  if ('appliedOn' in application) {
    application.examDay = addDays(dateToStr(now()), 30)
    application.deadline = addDays(dateToStr(now()), 20)
  }
  return '已批准'
}

export function reject({ store }: Service, { id, reason }: { id: Id; reason: string }) {
  if (!reason.trim()) throw new Refused('请填写驳回原因')
  // The lookup runs before the assignment, so an application that isn't in review is refused with
  // nothing written.
  Object.assign(inReview(store, id), { state: '已驳回', rejectReason: reason })
  return '已驳回'
}

/**
 * The gate shared by issuing tickets and ending a session. It never returns an empty list, so both
 * callers can loop and count without a check of their own.
 */
function submittedSession(store: Store, id: Id) {
  const session = requireRunning(sessionAt(store, id))
  const candidates = submittedIn(store, session)
  if (!candidates.length) throw new Refused('考点尚未提交学员')
  return { session, candidates }
}

export function issueTickets({ store }: Service, { id }: { id: Id }) {
  const { candidates } = submittedSession(store, id)
  for (const candidate of candidates) candidate.hasTicket = true
  return `已生成${candidates.length}张准考证`
}

export function setResult({ store }: Service, { id, result }: Pick<ExamCandidate, 'id' | 'result'>) {
  const candidate = candidateAt(store, id)
  // Results are taken only for candidates handed over to the office. A second call overwrites the
  // first, which lets a result be corrected.
  if (!candidate.isSubmitted) throw new Refused('该学员尚未提交到考级办')
  candidate.result = result
  return '已登记成绩'
}

/** Those without a result so far have passed. */
export function endSession({ store, now }: Service, { id }: { id: Id }) {
  const { session, candidates } = submittedSession(store, id)
  // A recorded 未通过 stays as it is; only a missing result is filled in.
  for (const candidate of candidates) candidate.result ??= '通过'
  session.state = '已结束'
  // Sorting the two date strings puts the earlier one first. A session planned for the 20th and
  // ended on the 12th gets the 12th; ended on the 25th, it keeps the 20th.
  session.examDay = [session.examDay, dateToStr(now())].sort()[0]
  return '考级已结束'
}

export default {
  side: '合作方',
  title: '考级办',
  sections({ store }) {
    const between = ({ orgName, officeId }: ExamApplication) => `${orgName} → ${officeAt(store, officeId).name}`
    const nameOf = (session: ExamSession) => `考级安排 ${sessionRef(store, session)}`
    // Both kinds of application are brought into one row shape, so the list and the rejection form
    // can share them. The id stays in the row because either handler needs it.
    const waiting = [...store.examSites, ...store.examSessions]
      .filter(({ state }) => state === '审核中')
      .map((each) => ({ id: each.id, text: 'appliedOn' in each ? nameOf(each) : '考点申请', note: between(each) }))
    const running = store.examSessions.filter(({ state }) => state === '已通过')
    return [
      list(
        '待审核的申请',
        waiting.map(({ id, ...row }) => ({ ...row, buttons: [button('批准', approve, { id })] })),
        '暂无待审核的申请',
      ),
      form(
        '驳回申请',
        {
          id: { label: '申请', choices: choicesOf(waiting, ({ text, note }) => `${text}（${note}）`) },
          reason: { label: '驳回原因', initial: '资料不全，请补充后重新提交' },
        },
        { 驳回: reject },
      ),
      list(
        '已批准的考级',
        running.map((session) => ({
          text: nameOf(session),
          note: between(session),
          value: `${session.submitState} ${submittedIn(store, session).length}人`,
          buttons: [
            button('生成准考证', issueTickets, { id: session.id }),
            button('结束考级', endSession, { id: session.id }),
          ],
        })),
        '暂无进行中的考级',
      ),
      list(
        '登记成绩（结束考级时，未登记的算通过）',
        running.flatMap((session) =>
          submittedIn(store, session).map(({ id, name, specialty, level, result }) => ({
            text: `${name} ${specialty}${levelText(level)}`,
            note: nameOf(session),
            value: result ?? '未登记',
            buttons: [
              button('通过', setResult, { id, result: '通过' }),
              button('未通过', setResult, { id, result: '未通过' }),
            ],
          })),
        ),
        '考点尚未提交学员',
      ),
    ]
  },
} satisfies People
