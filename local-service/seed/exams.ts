/*
 * Fills the exam side of the sample data: the offices with their pictures and fees, then the
 * institution's sites, its exam sessions and the candidates in them. Each layer needs the ids of
 * the one before, so the order is fixed. Sessions go to the current office unless told otherwise,
 * and candidates are taken one after another from the students in attendance, through a counter
 * that all sessions share. The institution must already have its address, headmaster, students and
 * their identities.
 */
import { config } from '@/service/reference/config'
import { addDays } from '@/service/values/days'
import type { ExamCandidate, ExamOffice, ExamSession, ExamSite, Id, Org } from '../records'
import { enterCandidate, headmasterOf, identityOf } from '../rules/exams/examCandidates'
import { everybody } from '../rules/exams/exams'
import type { Store } from '../store'

/** The banner that the app offers for a new sign-up page. */
const defaultBannerId = 1

const offices = [
  ['湖北考级办', 'HB', '武汉青禾文化传播有限公司'],
  ['河南考级办', 'HN', '郑州墨香艺术教育中心'],
  ['湖南考级办', 'XN', '长沙丹青文化发展有限公司'],
  ['江西考级办', 'JX', '南昌白鹭艺术交流中心'],
]

const address = (kind: string, number: number) => `/storage/app/exam/${kind}/${number}.png`

/**
 * Hands back the id alone, as the records that use a picture refer to it by id.
 */
const addPicture = (store: Store, orgId: Id, key: string, id?: Id) =>
  store.medias.add({ id, orgId, mediaType: 1, fileName: key, key, isDisabled: false }).id

function seedOffices(store: Store): ExamOffice[] {
  // This picture gets a fixed id, since the entrances of the sessions name defaultBannerId without
  // looking it up.
  addPicture(store, everybody, 'exam/banner/0.png', defaultBannerId)
  // Pages 0 and 2 are added once and serve all the offices.
  const introMediaIds = [0, 2].map((number) => addPicture(store, everybody, `exam/page/${number}.png`))
  return offices.map(([name, code, companyName], index) =>
    store.examOffices.add({
      ...{ name, code, companyName, introMediaIds },
      centerId: 1,
      centerName: '社会美术水平考级中心',
      logo: address('logo', index),
      specialties: [...config.zhuanYeList],
      feeCents: Array.from({ length: 10 }, (_, level) => (120 + level * 20) * 100),
      letter: `${name}：\n我校自愿申请成为贵办考点，承诺遵守考级章程，按规定的标准收费，保证所提交的资料真实有效。`,
      siteRules:
        '1. 有固定的教学场所和专职教师。\n2. 如实填写学校情况，并上传实景照片。\n3. 考级办在五个工作日内答复。',
      sessionRules: '1. 请提前30天申请。\n2. 考场须能保证每位考生单人单桌。\n3. 请在截止时间前提交全部报名信息。',
      banners: [0, 1, 2].map((number) => address('banner', index + number)),
      tabs: ['中心简介', '考级流程', '专业选择', '证书查询'].map((label, number) => ({
        name: label,
        ico: address('badge', number),
        imgs: [address('page', number)],
      })),
    }),
  )
}

/**
 * The institution is a site of two offices and has applied to a third. Its sessions are in every state; the rejected
 * one lies at the second office, since one at the current office would stand in the way into the exams.
 */
export function seedExams(store: Store, org: Org, today: string) {
  // The fourth office gets no site, so the institution has no dealings with it.
  const [current, second, third] = seedOffices(store)
  const { province, city, area, lifeareaName } = store.addresses.get(org.addressId)!
  const orgTeacherId = headmasterOf(store, org.id)!.id
  const applicant = { orgId: org.id, orgName: org.name, firstContactId: orgTeacherId }
  const students = store.enrollments.where('orgId', org.id).filter(({ state }) => state === '在读')
  // Turns a day counted from today, below 0 for the past, and a local time into milliseconds.
  const at = (days: number, time: string) => new Date(`${addDays(today, days)} ${time}`).getTime()

  const addSite = (office: ExamOffice, state: ExamSite['state']) =>
    store.examSites.add({
      ...{ ...applicant, state, province, city, area },
      officeId: office.id,
      addressInfo: lifeareaName,
      foundingTime: at(-2500, '00:00'),
      orgArea: '420',
      stuNum: students.length,
      teacherNum: store.orgTeachers.where('orgId', org.id).length,
      profession: '美术、书法',
      orgInfo: '让每个孩子都敢画、爱画。',
      hasLicense: true,
      mediaIds: [],
      hasTakePart: false,
      takePartInfo: '',
    })
  addSite(current, '已通过')
  addSite(second, '已通过')
  addSite(third, '审核中')
  org.currentGeOfficeId = current.id

  // The values in more come last and win over the defaults, which describe a fresh application
  // that nobody has answered.
  const addSession = (daysAgo: number, more: Partial<ExamSession>) =>
    store.examSessions.add({
      ...applicant,
      officeId: current.id,
      state: '审核中',
      submitState: '未提交',
      appliedOn: addDays(today, -daysAgo),
      addressDetail: city + area + lifeareaName,
      expectNum: '20',
      expectFee: '3200',
      intentionTime: '下个月的周六上午',
      ...more,
    })

  // Hangs every date on the exam day, with the application 40 days before it, sign-up open from 35
  // to 10 days before, and the deadline on the day that sign-up closes. With 25, the institution
  // applied 15 days ago, sign-up began 10 days ago and ends in 15 days. With 6, it closed 4 days
  // ago, though the exam is still to come.
  const addApproved = (inDays: number) =>
    addSession(40 - inDays, {
      state: '已通过',
      examDay: addDays(today, inDays),
      deadline: addDays(today, inDays - 10),
      entrance: {
        bannerId: defaultBannerId,
        title: '社会美术水平考级报名开始啦！',
        bmStartTime: at(inDays - 35, '09:00'),
        bmEndTime: at(inDays - 10, '18:00'),
        bmNum: 999,
        kaoJiTimes: [{ startTime: at(inDays, '09:00'), endTime: at(inDays, '11:30') }],
        address: lifeareaName,
        jieShao: { txt: '请提前二十分钟到场，自带画具。', mediaIds: current.introMediaIds },
        anPai: { txt: '每个周末连续培训至考试前', mediaIds: [] },
        views: 120 - inDays,
      },
    })

  // Counts on across the sessions, so no student is entered twice. The calls below use up 11
  // students in attendance; with fewer, taking the id of a missing one would throw.
  let entered = 0
  function enter(session: ExamSession, more: Partial<ExamCandidate>) {
    const number = entered++
    const { id: enrollId } = students[number]
    const identity = identityOf(store, enrollId)
    // Levels run from 1 to 4 in turn, while the fees are indexed from 0. Number 5 gives level 2,
    // old level 1 and feeCents[1], which is 14,000 cents; number 4 gives level 1, whose old level
    // of 0 becomes undefined.
    const level = (number % 4) + 1
    const entry = {
      ...{ ...identity, enrollId, orgTeacherId, level },
      idCardType: '身份证',
      idCard: `420111${identity.birthday.replaceAll('/', '')}${1000 + number}`,
      country: '中国',
      ethnicGroup: '汉族',
      specialty: current.specialties[number % 3],
      oldLevel: level - 1 || undefined,
      paidCents: current.feeCents[level - 1],
      photoId: addPicture(store, org.id, `headIco/stu/${identity.sex === '男' ? 'boy' : 'girl'}0${level}.jpg`),
    }
    // The entry is dated 6 days after the application, which is the day after sign-up opens.
    enterCandidate(store, session, { ...entry, ...more }, addDays(session.appliedOn, 6))
  }

  const submitted = { isSubmitted: true, hasTicket: true }
  const ended = addApproved(-30)
  for (const result of ['通过', '通过', '未通过', '通过', '通过'] as const) enter(ended, { ...submitted, result })
  // Set after the candidates are in, so that enterCandidate gets the session while it is still
  // approved and not submitted.
  Object.assign(ended, { state: '已结束', submitState: '已提交' })

  const soon = addApproved(6)
  for (let count = 0; count < 3; count++) enter(soon, submitted)
  soon.submitState = '已提交'

  const open = addApproved(25)
  enter(open, {})
  enter(open, { paidCents: 0 })
  // An explicit undefined still overrides the photo when the objects are spread, so this candidate
  // has none; leaving the key out would keep it.
  enter(open, { paidCents: 0, photoId: undefined, remark: '希望安排在上午' })

  addSession(2, {})
  // Names the second office itself, as addSession would otherwise put it at the current one.
  addSession(5, { officeId: second.id, state: '已驳回', rejectReason: '意向时间与其他考点冲突，请另选时间' })
}
