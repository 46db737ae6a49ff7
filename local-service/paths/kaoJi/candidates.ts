/*
 * Handles single exam candidates: filling the entry form, saving it, showing details, taking
 * payment, deleting and drawing the ticket. Candidates are reached through ownCandidate, which
 * also hands over their session, so the state of the session can be checked before a change.
 * Changes to payment and deletions mark the session as changed, which ties them to its submission.
 * The form speaks in field names that differ from those of the records, and reading and saving
 * must translate them the same way.
 */
import { levelText, noLevel } from '@/service/exams/levels'
import { dateToStr } from '@/service/values/days'
import { drawTicket } from '../../artwork/exams'
import { type Actions, Refused } from '../../context'
import { objectPath, objectStorage } from '../../objects'
import { candidateRow, photoOf, ticketOf } from '../../rows/examCandidates'
import { checkPaid, enterCandidate, identityOf, markChanged, ownCandidate } from '../../rules/exams/examCandidates'
import { examOrg, memberIn, ownSession, requireRunning } from '../../rules/exams/exams'
import { ageOn } from '../../rules/students/birthdays'
import { ownEnrollment } from '../../rules/students/students'
import { storedMediaIds } from '../../rules/teaching/teaching'
import { studentOf } from '../../rules/teaching/works'

export default {
  getStuKaoJiInfo({ enrollId }, context) {
    examOrg(context, ownEnrollment(context, enrollId).orgId)
    const { name, sex, idCard, birthday, phone } = identityOf(context.store, enrollId)
    return { kaoJiStuName: name, sex, idCard, birthday, phone }
  },

  getEnterStuInfo({ kaoJiStuId }, context) {
    const { store } = context
    const { candidate } = ownCandidate(context, kaoJiStuId)
    const { enrollId, pinyin, sex, phone, idCardType, idCard, birthday, oldLevel } = candidate
    // The names cross over: nation carries the country and nationality the ethnic group.
    // updateEnterStu maps them back, so a change to one side needs the same change to the other.
    return {
      ...{ enrollId, pinyin, sex, phone, idCardType, idCard, birthday },
      stuName: studentOf(store, candidate).name,
      teachId: candidate.orgTeacherId,
      teacherName: store.orgTeachers.get(candidate.orgTeacherId)?.aliasname,
      kaoJiStuName: candidate.name,
      nation: candidate.country,
      nationality: candidate.ethnicGroup,
      beiZhu: candidate.remark,
      zhuanYe: candidate.specialty,
      jiBie: levelText(candidate.level),
      oldJiBie: oldLevel ? levelText(oldLevel) : noLevel,
      realCharge: candidate.paidCents / 100,
      headImg: photoOf(store, candidate),
    }
  },

  updateEnterStu(sent, context) {
    const { store, now } = context
    const session = ownSession(context, sent.geOrgSceneId)
    // Without an id the entry is new. With one, the stored candidate is fetched and must belong to
    // the session sent along.
    const stored = sent.id === undefined ? undefined : ownCandidate(context, sent.id).candidate
    // Turns '20150308' into '2015/03/08', the form that dateToStr writes, so the two can be
    // compared as text.
    const birthday = sent.birthday.replace(/(....)(..)(..)/, '$1/$2/$3')
    if (stored && stored.sessionId !== session.id) throw new Refused('该学员不在本场考级中')
    // A day that doesn't exist fails the round trip: 2015/02/30 is read as 2 March and comes back
    // as different text. Today is still accepted as a birthday, tomorrow isn't.
    if (dateToStr(new Date(birthday)) !== birthday || birthday > dateToStr(now)) throw new Refused('出生日期有误')
    if (!sent.jiBie) throw new Refused('请选择报考级别')
    const { enrollId, pinyin, sex, phone, idCardType, idCard } = sent
    // Gathers the whole record under its stored names. The teacher is looked up within the
    // session's institution, not in the one the caller might name.
    const entry = {
      ...{ enrollId, pinyin, sex, phone, idCardType, idCard, birthday },
      orgTeacherId: memberIn(store, session.orgId, sent.teachId),
      name: sent.kaoJiStuName,
      country: sent.nation,
      ethnicGroup: sent.nationality,
      specialty: sent.zhuanYe,
      level: sent.jiBie,
      oldLevel: sent.oldJiBie,
      paidCents: sent.realCharge,
      photoId: storedMediaIds(store, session.orgId, [sent.headImg])[0],
    }
    return { id: enterCandidate(store, session, entry, dateToStr(now), stored).id }
  },

  getGeStuDetail({ id }, context) {
    const { store, now } = context
    const { candidate } = ownCandidate(context, id)
    const { sex, pinyin, birthday, idCardType, country, oldLevel } = candidate
    const teacher = store.orgTeachers.get(candidate.orgTeacherId)
    // An absent former level is -1 here, whereas the entry form gets noLevel for it.
    return {
      ...candidateRow(store, candidate),
      ...{ sex, pinyin, birthday, idCardType, country },
      age: ageOn(birthday, dateToStr(now)),
      identityNo: candidate.idCard,
      nationality: candidate.ethnicGroup,
      preSpecialty: candidate.specialty,
      preLevel: oldLevel ? levelText(oldLevel) : -1,
      teacherName: teacher?.aliasname ?? '',
      teacherPhone: teacher?.phone ?? '',
      fee: candidate.feeCents / 100,
      realCharge: candidate.paidCents / 100,
    }
  },

  chargeStu({ id, fee: paidCents }, context) {
    const { candidate, session } = ownCandidate(context, id)
    requireRunning(session)
    // Checks a copy that holds the new amount, so a refused payment leaves the candidate
    // untouched.
    checkPaid({ ...candidate, paidCents })
    // Has to compare before the assignment below. Sending the same amount again doesn't mark the
    // session as changed.
    if (paidCents !== candidate.paidCents) markChanged(session)
    candidate.paidCents = paidCents
    return { result: true }
  },

  delGeStu({ id }, context) {
    const { candidate, session } = ownCandidate(context, id)
    requireRunning(session)
    // Any amount above 0 blocks the deletion. The payment has to be set back to 0 through
    // chargeStu first.
    if (candidate.paidCents) throw new Refused('已缴费的学员不能删除')
    markChanged(session)
    return { result: context.store.examCandidates.remove(id) }
  },

  downloadZKZImage({ id }, context) {
    const { candidate } = ownCandidate(context, id)
    if (!candidate.hasTicket) throw new Refused('准考证尚未生成')
    // Each call draws the ticket anew and stores it under a fresh key, so an earlier link keeps
    // showing the ticket as it was then.
    const key = `tickets/${crypto.randomUUID()}.png`
    const body = Buffer.from(drawTicket(ticketOf(context.store, candidate)))
    objectStorage.objects.set(key, { body, type: 'image/svg+xml' })
    return { zkzImageUrl: `${objectPath}${key}?imageView2/2/w/750` }
  },
} satisfies Actions<'kaoJi'>
