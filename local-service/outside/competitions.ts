/*
 * Plays the organiser of a competition and the parents who enrol children in it. The deeds work on
 * the store of the service they are given, refuse before they change anything, and return the text
 * to show. Changes to an existing entry go through changeEntry, so the news of them is sent as
 * well. The sections at the end offer the matches, links and entries that these deeds can work on.
 */
import { type CompetitorField, competitorFields } from '@/records/match'
import { addDays, dateToStr, momentText } from '@/service/values/days'
import { Refused } from '../context'
import type { Id, MatchEntry } from '../records'
import { enrollRecord } from '../rows/matches'
import {
  entriesIn,
  feeFor,
  hasQualified,
  isSubmitted,
  matchOf,
  roundState,
  studentOfEntry,
  tellOfEntry,
  tieEntry,
} from '../rules/exams/matches'
import { payOnline } from '../rules/fees/onlinePayments'
import { button, choicesOf, form, list, type People } from '../sections'
import type { Service } from '../service'

function changeEntry(
  { store, now }: Service,
  entry: MatchEntry,
  change: Partial<MatchEntry>,
  title: string,
  what: string,
) {
  // The changed entry is a new object that keeps the old id, and the message is about what the
  // store returns for it.
  tellOfEntry({ store, now: now() }, store.matchEntries.add({ ...entry, ...change }), title, what)
}

function submitted({ store }: Service, id: Id): MatchEntry {
  // An unknown entry and one that isn't submitted get the same refusal, for sendBack and judge
  // alike.
  const entry = store.matchEntries.get(id)
  if (!entry || !isSubmitted(entry)) throw new Refused('该报名尚未提交')
  return entry
}

export function sendBack(service: Service, { id }: { id: Id }) {
  // The result is cleared along with the submission. Otherwise an entry judged earlier would still
  // count as advanced when enrolByLink looks for qualified children.
  const change = { submission: 'sentBack', award: undefined, hasAdvanced: false } as const
  changeEntry(service, submitted(service, id), change, '比赛报名被打回', '的报名被主办方打回')
  return '已打回'
}

interface Verdict {
  id: Id
  award: string
  hasAdvanced: boolean
}

export function judge(service: Service, { id, award, hasAdvanced }: Verdict) {
  // The award 金奖 with advancement gives "的成绩：金奖，已晋级".
  const what = `的成绩：${award}${hasAdvanced ? '，已晋级' : ''}`
  changeEntry(service, submitted(service, id), { award, hasAdvanced }, '比赛成绩', what)
  return '成绩已公布'
}

export function closeRound({ store, now }: Service, { matchId }: { matchId: Id }) {
  const round = matchOf(store, matchId).rounds.at(-1)!
  // One millisecond before now puts the end in the past at once. The minimum keeps an earlier end,
  // so closing a round again doesn't move its deadline later.
  round.endsAt = Math.min(round.endsAt, now().getTime() - 1)
  return '本轮报名已截止'
}

/** With the same categories, for two weeks. */
export function startNextRound(service: Service, { matchId }: { matchId: Id }) {
  // This has to come before the push, because closeRound works on the last round and would
  // otherwise close the new one.
  closeRound(service, { matchId })
  const { rounds } = matchOf(service.store, matchId)
  // A round started on the 1st ends on the 15th at 18:00, in the service's own time zone.
  const endsAt = new Date(`${addDays(dateToStr(service.now()), 14)} 18:00`).getTime()
  // The last round is read before the push, so the categories are those of the round just closed.
  // Both rounds then hold the same array.
  rounds.push({ startsAt: service.now().getTime(), endsAt, categories: rounds.at(-1)!.categories })
  return `第${rounds.length}轮已开始`
}

export function endMatch({ store }: Service, { matchId }: { matchId: Id }) {
  matchOf(store, matchId).isOver = true
  return '赛事已结束'
}

interface Enrolment {
  linkId: Id
  category: string
  name: string
  isBoy: boolean
  age: number
  role: string
  phone: string
}

/** Pays at once where the link asks for that. After the first round the child is known by name and phone. */
export function enrolByLink(service: Service, { linkId, category, name, isBoy, age, role, phone }: Enrolment) {
  const { store } = service
  const now = service.now()
  const link = store.matchLinks.get(linkId)
  if (!link) throw new Refused('报名链接不存在')
  const { orgId, matchId, round, guideTeacherId } = link
  const match = matchOf(store, matchId)
  // Two deadlines apply: the link's own and that of its round. Either one is enough to refuse.
  if (now.getTime() > link.endsAt || roundState(match, round, now) === '已截止') throw new Refused('报名已截止')
  if (!name || !role || !/^\d{11}$/.test(phone) || !Number.isInteger(age) || age < 0 || age > 99)
    throw new Refused('请填写学员姓名、年龄、家长角色和 11 位手机号')
  const cents = feeFor(store, link, category)
  // For a link to round 2 this searches the entries of round 1 for an advanced child with the same
  // name and phone. The name and phone come from enrollRecord, not straight from the entry.
  const qualified = entriesIn(store, { ...link, round: round - 1 }).find((entry) => {
    const row = enrollRecord(store, entry, now)
    return entry.hasAdvanced && row.name === name && row.phone === phone
  })
  const enrollId = qualified?.enrollId
  // Without a match enrollId is undefined, and hasQualified decides whether the link's round
  // accepts that.
  if (!hasQualified(store, link, enrollId)) throw new Refused('该学员未在上一轮晋级')

  const applicant = {
    child: { name, sex: isBoy ? 1 : 0, age },
    parent: { name: name + role, role, phone, remarks: '' },
  } as const
  const purchase = { ...applicant, orgId, paySource: '比赛', info: match.name, salesmanId: guideTeacherId } as const
  // Payment comes after all the checks and before the entry is added, since the entry records the
  // payment's id. A fee of 0 starts no payment, even on a link that asks for one.
  const paymentId = link.isOnlinePay && cents ? payOnline(store, { cents, payType: '微信', now }, purchase) : undefined
  // With a fee of 100 cents the entry says 芸栩平台 if it was paid here and 未支付 if the link doesn't
  // ask for payment; with a fee of 0 it says 无需支付.
  const payType = paymentId ? '芸栩平台' : cents ? '未支付' : '无需支付'
  const made = { orgId, matchId, round, applicant, category, cents, guideTeacherId, madeAt: now.getTime() }
  const entry = store.matchEntries.add({ ...made, payType, paymentId })
  // A child known from the round before is tied to the existing enrolment; a new applicant's entry
  // is left without one.
  if (enrollId) tieEntry(store, entry, store.enrollments.get(enrollId)!)
  tellOfEntry({ store, now }, entry, '家长报名比赛', '已由家长报名')
  return paymentId ? '报名并支付成功' : '报名成功'
}

interface Change {
  id: Id
  field: CompetitorField
  value: string
}

export function changeCompetitor(service: Service, { id, field, value }: Change) {
  const entry = service.store.matchEntries.get(id)
  // An unknown entry is refused with the same words as one that has no enrolment yet.
  if (!entry?.enrollId) throw new Refused('机构尚未确认该报名')
  // A birthday must come out of parsing and formatting unchanged, so 2018/5/1 is refused where
  // 2018/05/01 passes. Fields other than sex and birthday only have to be more than blanks.
  const isSound =
    field === 'sex'
      ? /^[男女]$/.test(value)
      : field === 'birthday'
        ? dateToStr(new Date(value)) === value
        : value.trim()
  if (!isSound) throw new Refused(`请填写正确的${competitorFields[field]}`)
  // The new value is kept in changes, beside the applicant's own data. Changes to other fields
  // stay, and a second change to the same field replaces the first.
  changeEntry(service, entry, { changes: { ...entry.changes, [field]: value } }, '参赛资料变更', '的资料已由家长修改')
  return '已提交，等待机构确认'
}

/**
 * Takes any iterable, so a Set can be passed to drop duplicates.
 */
const named = <Value extends string>(values: Iterable<Value>) =>
  Array.from(values, (value) => ({ value, label: value }))

export default {
  side: '合作方',
  title: '比赛',
  sections({ store, now }) {
    const running = store.matches.filter(({ isOver }) => !isOver)
    // Rounds count from 1, so rounds.length is the number of the latest one. Entries of earlier
    // rounds and those without an enrolment are left out.
    const entries = running.flatMap(({ id, rounds }) =>
      store.matchEntries.where('matchId', id).filter(({ round, enrollId }) => enrollId && round === rounds.length),
    )
    // Links past their end are left out, as enrolByLink would refuse them.
    const links = store.matchLinks.filter((link) => link.endsAt > now().getTime())
    const titleOf = ({ matchId, round }: { matchId: Id; round: number }) =>
      `${matchOf(store, matchId).name} 第${round}轮`
    const entryText = (entry: MatchEntry) => `${studentOfEntry(store, entry)?.name} ${titleOf(entry)} ${entry.category}`
    // The organiser's list and the judging form take submitted entries only, which is what
    // sendBack and judge demand. The parents' form offers all the entries gathered above, since
    // changeCompetitor asks just for an enrolment.
    return [
      list(
        '主办方：进行中的赛事',
        running.map(({ id: matchId, rounds }) => ({
          text: titleOf({ matchId, round: rounds.length }),
          note: `报名截止 ${momentText(rounds.at(-1)!.endsAt)}`,
          buttons: [
            button('截止报名', closeRound, { matchId }),
            button('开始下一轮', startNextRound, { matchId }),
            button('结束赛事', endMatch, { matchId }),
          ],
        })),
        '暂无进行中的赛事',
      ),
      list(
        '主办方：收到的报名',
        entries.filter(isSubmitted).map((entry) => ({
          text: entryText(entry),
          note: store.orgs.get(entry.orgId)!.name,
          value: `${entry.award ?? ''}${entry.hasAdvanced ? ' 晋级' : ''}`,
          buttons: [button('打回', sendBack, { id: entry.id })],
        })),
        '暂无报名',
      ),
      form<Verdict>(
        '主办方：评奖',
        {
          id: { label: '报名', choices: choicesOf(entries.filter(isSubmitted), entryText) },
          award: { label: '奖项', initial: '金奖', suggestions: named(['金奖', '银奖', '铜奖', '无奖项']) },
          hasAdvanced: { label: '晋级下一轮', type: 'switch', initial: true },
        },
        { 公布成绩: judge },
      ),
      form<Enrolment>(
        '家长：通过链接报名',
        {
          linkId: {
            label: '报名链接',
            choices: choicesOf(links, (link) => `${titleOf(link)}${link.isOnlinePay ? '（线上缴费）' : ''}`),
          },
          category: {
            label: '参赛类别',
            initial: links[0]?.fees[0].name,
            suggestions: named(new Set(links.flatMap(({ fees }) => fees.map(({ name }) => name)))),
          },
          name: { label: '学员姓名' },
          isBoy: { label: '男孩', type: 'switch', initial: false },
          age: { label: '年龄', type: 'number', initial: 7 },
          role: { label: '家长角色', initial: '妈妈' },
          phone: { label: '家长电话' },
        },
        { 报名参赛: enrolByLink },
      ),
      form<Change>(
        '家长：修改参赛资料',
        {
          id: { label: '报名', choices: choicesOf(entries, entryText) },
          field: {
            label: '资料',
            choices: (Object.keys(competitorFields) as CompetitorField[]).map((value) => ({
              value,
              label: competitorFields[value],
            })),
          },
          value: { label: '新的内容（生日如 2018/05/01）' },
        },
        { 提交资料: changeCompetitor },
      ),
    ]
  },
} satisfies People
