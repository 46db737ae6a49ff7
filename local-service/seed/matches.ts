/*
 * Builds competitions in stages: `hold` adds one with its rounds, `join` records the institution's
 * application, `open` makes the link of a round and returns a function that enters students in it.
 * Students are addressed by their place in one shared list, so the same number means the same
 * student in every competition. The institution needs three teachers, seven studying students with
 * a parent, and an online payment for a competition before this runs. Dates count in days from
 * `today`, negative ones lying in the past.
 */
import { addDays } from '@/service/values/days'
import type { Id, Match, MatchEntry, Org } from '../records'
import { payerOf } from '../rules/fees/onlinePayments'
import { parentsOf } from '../rules/students/followUp'
import type { Store } from '../store'

const notice = [
  '一、参赛作品须为学员本人原创，每件作品限报一个类别。',
  '二、请在报名截止前完成缴费登记并提交，提交后如需修改请联系主办方打回。',
  '三、获奖证书将寄往申请时填写的学校地址。',
].join('\n')

/** The organisers' competitions, with a round in every state; the institution takes part in most of them. */
export function seedMatches(store: Store, { id: orgId, name: schoolName }: Org, today: string) {
  const at = (days: number, time = '18:00') => new Date(`${addDays(today, days)} ${time}`).getTime()
  const members = store.orgTeachers.where('orgId', orgId)
  // The third teacher; with fewer than three this fails.
  const guideTeacherId = members[2].id
  // Students without a parent are left out because each entry takes the first parent's id.
  const students = store.enrollments
    .where('orgId', orgId)
    .filter(({ id, state }) => state === '在读' && store.parents.where('enrollId', id).length)

  /** The organisers' own files belong to no institution. */
  function picture(number: number, owner: Id = 0) {
    // Five pictures serve in rotation: number 7 gives 2.png.
    const fileName = `${number % 5}.png`
    return store.medias.add({ orgId: owner, mediaType: 1, fileName, key: `works/${fileName}`, isDisabled: false }).id
  }

  /** `deadlines`: of its rounds, in days from today. */
  function hold(name: string, label: string, yuan: Record<string, number>, deadlines: number[], more?: Partial<Match>) {
    // Fees come in yuan and are kept in cents, so 260 becomes 26000. The order of the names is
    // kept, and the entries rely on it to choose a category.
    const categories = Object.entries(yuan).map(([name, fee]) => ({ name, cents: fee * 100 }))
    // The count before this one is added, so successive competitions start from different
    // pictures.
    const number = [...store.matches].length
    // Each round opens at 09:00, 30 days before its deadline, and closes at 18:00: a deadline of
    // 12 means it opened 18 days ago. `more` comes last and so overrides the defaults.
    return store.matches.add({
      name,
      label,
      infos: ['4-14岁', '青少年艺术协会主办'],
      coverId: picture(number),
      mediaIds: [picture(number + 1), picture(number + 2)],
      notice,
      channels: [],
      mustInfo: [],
      needsWorks: false,
      rounds: deadlines.map((days) => ({ startsAt: at(days - 30, '09:00'), endsAt: at(days), categories })),
      isOver: false,
      seenBy: [],
      ...more,
    })
  }

  const join = ({ id: matchId }: Match) =>
    store.matchApplications.add({
      orgId,
      matchId,
      channel: '芸栩',
      schoolName,
      address: '',
      orgTeacherId: members[0].id,
    })

  /** Makes the round's link, and gives the means to enter the institution's nth student. */
  function open({ id: matchId, coverId, mediaIds, rounds }: Match, round: number, submissions: number) {
    // Rounds are numbered from 1.
    const { startsAt, endsAt, categories: fees } = rounds[round - 1]
    const key = { orgId, matchId, round, guideTeacherId }
    const training = { text: '赛前集训四次，每周六 14:00-16:00，请自带工具。', mediaIds: [] }
    store.matchLinks.add({
      ...key,
      coverId,
      endsAt,
      fees,
      isOnlinePay: true,
      introductionIds: mediaIds,
      training,
      submissions,
    })
    // `place` counts from 0 and also sets the category, going round the fees: with three of them,
    // place 4 gets the second.
    return (place: number, more?: Partial<MatchEntry>) => {
      const { name: category, cents } = fees[place % fees.length]
      const who = { enrollId: students[place].id, parentId: parentsOf(store, students[place])[0].id }
      // 25 hours apart, the first one 25 hours after the round opened.
      const madeAt = startsAt + (place + 1) * 90_000_000
      // `more` is spread last, so it can replace the student, the payment or the time.
      store.matchEntries.add({ ...key, ...who, category, cents, payType: '微信', madeAt, ...more })
    }
  }

  // Never joined, so it has no link and no entries.
  hold('秋季少儿钢琴邀请赛', '音乐', { 独奏: 260 }, [-70], { isOver: true })

  const over = hold('金秋少儿舞蹈展演', '舞蹈', { 独舞: 200, 群舞: 120 }, [-45], { isOver: true })
  join(over)
  const danced = open(over, 1, 1)
  for (const [place, award] of ['金奖', '银奖', '无奖项'].entries()) danced(place, { submission: 1, award })

  // Past its deadline with one entry submitted and one left unsubmitted.
  const closed = hold('小小演说家风采赛', '语言', { 朗诵: 100 }, [-2])
  join(closed)
  const spoke = open(closed, 1, 1)
  spoke(3, { submission: 1 })
  spoke(4)

  // The first round ended 20 days ago, the second is open for 9 more days. Only the first gets a
  // link and entries here, and its first three students have advanced.
  const second = hold('未来之星创意美术赛', '美术', { 绘画: 150, 手工: 120 }, [-20, 9], {
    mustInfo: ['school', 'idNumber', 'nationality', 'headImg'],
  })
  join(second)
  const drew = open(second, 1, 1)
  for (const [place, award] of ['金奖', '银奖', '银奖', '无奖项'].entries())
    drew(place, {
      submission: 1,
      award,
      hasAdvanced: place < 3,
      worksId: picture(place, orgId),
      photoId: picture(0, orgId),
    })

  const running = hold('少儿书画大赛', '书画', { 儿童画: 180, 国画: 200, 书法: 160 }, [12], { needsWorks: true })
  join(running)
  // Two submissions, to which the first two entries belong in turn. The others are sent back,
  // unpaid, or not yet submitted with changed details.
  const enter = open(running, 1, 2)
  const works = (number: number) => ({ worksId: picture(number, orgId), worksName: '我的家乡' })
  enter(0, { ...works(0), submission: 1 })
  enter(1, { ...works(1), submission: 2, payType: '现金' })
  enter(2, { ...works(2), submission: 'sentBack' })
  enter(3, { payType: '未支付', remark: '周六到校缴费' })
  enter(4, { ...works(4), changes: { school: '实验小学', grade: '二年级', idNumber: '110101201801011234' } })
  // An entry without an enrolment: the explicit `undefined` values wipe out the ids taken from the
  // list, and `applicant` carries the child and parent instead.
  const { child, parent } = payerOf(store, students[5].id, new Date(today))
  enter(5, { enrollId: undefined, parentId: undefined, applicant: { child, parent }, payType: '未支付' })
  // Has to exist already. The entry takes its student and time from the payment so that the two
  // records agree.
  const paid = store.onlinePayments.where('orgId', orgId).find(({ paySource }) => paySource === '比赛')!
  const [payer] = store.parents.where('enrollId', paid.enrollId!)
  // The place still decides the category, 儿童画, and the seventh student must exist although the
  // payment's student replaces them.
  enter(6, {
    enrollId: paid.enrollId,
    parentId: payer.id,
    payType: '芸栩平台',
    paymentId: paid.id,
    madeAt: paid.paidAt,
  })

  // Open and not joined, but seen by all teachers; the next one has been seen by nobody.
  hold('童声合唱节', '音乐', { 合唱: 80 }, [18], {
    channels: ['市少年宫', '区文化馆', '艺术协会'],
    seenBy: members.map(({ id }) => id),
  })
  hold('迎春杯少儿才艺大赛', '综合', { 声乐: 120, 器乐: 150 }, [25])
}
