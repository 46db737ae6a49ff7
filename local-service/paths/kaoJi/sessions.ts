/*
 * Handles whole exam sessions: their records and lists, submission to the office, sending tickets
 * by mail and the archive. Requests for one session go through ownSession first; those for an
 * institution go through examOrg. Submission sets isSubmitted on the candidates, and the archive
 * later reads the submitted ones. Tickets are mailed only for candidates whose hasTicket is set.
 */
import { isMail } from '@/service/text/textHelpers'
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { ExamSession } from '../../records'
import { candidateRows, offeredBy, photoOf, ticketOf } from '../../rows/examCandidates'
import { sessionDetail, sessionRow } from '../../rows/exams'
import { candidateAt, candidatesOf, hasPaid, submittedIn } from '../../rules/exams/examCandidates'
import {
  examOrg,
  isPending,
  officeAt,
  ownSession,
  requireRunning,
  sessionRef,
  sessionsOf,
} from '../../rules/exams/exams'

export default {
  getKaoJiRecord({ orgId, id }, context) {
    const { store } = context
    examOrg(context, orgId)
    const office = officeAt(store, id)
    // Reverses a copy, so the three lists below show the sessions in the opposite order to that of
    // sessionsOf.
    const sessions = sessionsOf(store, { orgId, officeId: office.id }).toReversed()
    const rows = (test: (session: ExamSession) => boolean) =>
      sessions.filter(test).map((each) => sessionRow(store, each))
    return {
      kaoJiBanName: office.name,
      geCenterName: office.centerName,
      daiShenHeList: rows(isPending),
      yiPiZhunList: rows(({ state }) => state === '已通过'),
      yiJieShuList: rows(({ state }) => state === '已结束'),
    }
  },

  getKaoJiDetail: ({ id }, context) => sessionDetail(context.store, ownSession(context, id)),

  delKaoJiRecord({ id }, context) {
    // Only a pending application can be withdrawn. Approved and ended sessions stay.
    if (!isPending(ownSession(context, id))) throw new Refused('该申请已批准，不能撤销')
    return { result: context.store.examSessions.remove(id) }
  },

  getChargeConf: ({ id }, context) => ({
    chargeConf: officeAt(context.store, ownSession(context, id).officeId).feeCents.map((cents) => cents / 100),
  }),

  getKaoJiZYJB: ({ id }, context) => offeredBy(officeAt(context.store, ownSession(context, id).officeId)),

  getGeStuList(sent, context) {
    const { store } = context
    const session = ownSession(context, sent.id)
    return {
      geStuList: candidateRows(store, candidatesOf(store, session), sent),
      submitState: session.submitState,
      ...offeredBy(officeAt(store, session.officeId)),
    }
  },

  /** Those who are ready go. The others wait for a later submission. */
  submitDataToGe({ id }, context) {
    const { store } = context
    const session = requireRunning(ownSession(context, id))
    const candidates = candidatesOf(store, session)
    if (!candidates.length) throw new Refused('暂无报名记录，请先录入学员！')
    // Each step narrows the list and has its own refusal, so the caller learns what to do next.
    // One ready candidate is enough: of five with three paid and two of those with a photo, two
    // are submitted.
    const paid = candidates.filter(hasPaid)
    if (!paid.length) throw new Refused('请先完成缴费登记！')
    const ready = paid.filter((each) => photoOf(store, each))
    if (!ready.length) throw new Refused('请先完成上传登记照！')
    for (const candidate of ready) candidate.isSubmitted = true
    // Set even when some candidates had to stay behind. They keep isSubmitted unset and can go
    // with a later call.
    session.submitState = '已提交'
    return { result: true }
  },

  examCardToEmail(sent, context) {
    const { store, now } = context
    const session = ownSession(context, sent.id)
    if (!isMail(sent.mail)) throw new Refused('邮箱地址不正确')
    const holders = candidatesOf(store, session).filter(({ hasTicket }) => hasTicket)
    // The filters sent along work on rows, so the holders become rows first and are then fetched
    // again by id to draw up their tickets.
    const tickets = candidateRows(store, holders, sent).map(({ id }) => ticketOf(store, candidateAt(store, Number(id))))
    if (!tickets.length) throw new Refused('当前列表中没有已生成的准考证')
    // The columns come from the first ticket alone, and the rows hold bare values. The tickets
    // must therefore have the same keys in the same order. The check above makes sure that there
    // is a first one.
    store.mails.add({
      to: sent.mail,
      subject: `${session.orgName} 准考证 ${sessionRef(store, session)}`,
      sentAt: now.getTime(),
      columns: Object.keys(tickets[0]),
      rows: tickets.map(Object.values),
    })
    return { result: true }
  },

  /** Those who were submitted: by the day of their exam, or of their entry while it is still to come. */
  getKaoJiDangAn(sent, context) {
    const { store } = context
    const place = { orgId: examOrg(context, sent.orgId).id, officeId: officeAt(store, sent.geOfficeId).id }
    // Days are compared as text in dateToStr's form, with both ends included.
    const isInRange = (day: string) => day >= dateToStr(sent.startDate) && day <= dateToStr(sent.endDate)
    const candidates = sessionsOf(store, place)
      .toReversed()
      .flatMap((session) =>
        submittedIn(store, session).filter((each) =>
          isInRange(session.state === '已结束' ? session.examDay! : each.enteredOn),
        ),
      )
    const offered = offeredBy(officeAt(store, place.officeId))
    // Only the list of candidates is narrowed by the search. The choices of specialty and level
    // come from all candidates in the range, so they don't vanish while searching. Levels count
    // from 1: level 3 belongs to the entry at index 2.
    return {
      kaoJiDangAnList: candidateRows(store, candidates, sent, ['name', 'phone', 'scenceRef']),
      zhuanYeList: offered.zhuanYeList.filter((name) => candidates.some(({ specialty }) => specialty === name)),
      jiBieList: offered.jiBieList.filter((_, index) => candidates.some(({ level }) => level === index + 1)),
    }
  },
} satisfies Actions<'kaoJi'>
