/*
 * Plays parents between lessons: they read notices, open birthday cards and enrol a child for an
 * activity. The page is put together from three helpers, each of which picks the records still
 * waiting for the parent. Reading and opening set a flag on the stored record, which takes the row
 * off its list. Enrolling passes the checked entries on and reports the group number, if there is
 * one.
 */
import { dateToStr } from '@/service/values/days'
import { Refused } from '../context'
import type { Id } from '../records'
import { familiesOf, titleOf } from '../rules/notices/notices'
import { activityState, enrolFor, isGroupFull } from '../rules/recruitment/activities'
import { cardNames } from '../rules/students/birthdayCards'
import { button, choicesOf, form, list, type People } from '../sections'
import type { Service } from '../service'
import type { Store } from '../store'

export function readNotice({ store }: Service, { noticeId, enrollId }: { noticeId: Id; enrollId: Id }) {
  const notice = store.notices.get(noticeId)
  // Read marks are kept per family inside the notice, so one family's reading leaves the others
  // unread.
  const family = notice?.families.find((each) => each.enrollId === enrollId)
  if (!notice || !family) throw new Refused('没有收到该通知')
  family.isRead = true
  return [notice.article, ...notice.links].join('\n')
}

export function openBirthdayCard({ store, now }: Service, { id }: { id: Id }) {
  const card = store.birthdayCards.get(id)
  // A card dated today can be opened; one dated tomorrow is treated as not delivered yet, as is an
  // unknown id.
  if (!card || card.day > dateToStr(now())) throw new Refused('贺卡尚未送达')
  card.isOpened = true
  return '生日快乐！'
}

interface Entered {
  activityId: Id
  /** Empty to open a group. */
  groupId?: Id | ''
  name: string
  isBoy: boolean
  age: number
  phone: string
}

export function enrolForActivity({ store, now }: Service, { activityId, groupId, name, isBoy, age, phone }: Entered) {
  const activity = store.activities.get(activityId)
  if (!activity) throw new Refused('该活动不存在')
  if (!name.trim() || !Number.isInteger(age) || age < 0 || age > 99) throw new Refused('请填写学员的姓名和年龄')
  // Exactly eleven digits, without spaces or a country prefix.
  if (!/^\d{11}$/.test(phone)) throw new Refused('请填写11位手机号码')
  const child = { name: name.trim(), sex: isBoy ? 1 : 0, age } as const
  const parent = { name: `${child.name}家长`, role: '家长', phone, remarks: '' }
  // An empty choice is passed on as undefined, so `enrolFor` sees either a group's id or nothing.
  const entry = enrolFor(store, activity, { child, parent }, now(), groupId || undefined)
  // Comes after the enrolment, so a refused one isn't counted.
  activity.views++
  return entry.groupId ? `报名成功，拼团号${entry.groupId}` : '报名成功'
}

/**
 * Undefined when the enrolment or the student can't be found, which the card list uses to leave
 * out such cards.
 */
const childOf = (store: Store, enrollId?: Id) => store.students.get(store.enrollments.get(enrollId)?.stuId)?.name

const unreadNotices = ({ store }: Service) =>
  [...store.notices].reverse().flatMap((notice) =>
    familiesOf(store, notice)
      .filter(({ isRead }) => !isRead)
      .map(({ enrollId }) => ({
        text: `${childOf(store, enrollId)}的家长：${titleOf(notice)}`,
        note: `${store.orgs.get(notice.orgId)!.name} ${dateToStr(notice.sentAt)}`,
        buttons: [button('查看', readNotice, { noticeId: notice.id, enrollId })],
      })),
  )

/**
 * Card numbers start at 1 and the names at index 0, so card 3 takes `cardNames[2]`. The latest day
 * comes first.
 */
const unopenedCards = ({ store, now }: Service) =>
  store.birthdayCards
    .filter(
      ({ enrollId, day, isOpened }) => !isOpened && day <= dateToStr(now()) && childOf(store, enrollId) !== undefined,
    )
    .sort((a, b) => b.day.localeCompare(a.day))
    .map(({ id, enrollId, day, cardNum }) => ({
      text: `${childOf(store, enrollId)}：${cardNames[cardNum - 1]}`,
      note: day,
      buttons: [button('查收', openBirthdayCard, { id })],
    }))

function enrolmentForm({ store, now }: Service) {
  const running = store.activities.filter((activity) => activityState(activity, dateToStr(now())) === '进行中')
  // A group goes by the id of the entry that opened it. Entry 12 with `groupId` 12 is an opener
  // and is offered until the group is full; entry 15 with `groupId` 12 only joined, so it is
  // skipped.
  const openGroups = running.flatMap((activity) =>
    choicesOf(
      store.activityEntries
        .where('activityId', activity.id)
        .filter(({ id, groupId }) => groupId === id && !isGroupFull(store, activity, id)),
      ({ child }) => `${activity.name}：${child.name}的团`,
    ),
  )
  // Prices are stored in cents and shown divided by 100, so 9900 reads as ￥99.
  return form<Entered>(
    '活动报名',
    {
      activityId: { label: '活动', choices: choicesOf(running, ({ name, cents }) => `${name} ￥${cents / 100}`) },
      groupId: { label: '参团', optional: true, choices: [{ value: '', label: '不参团，或自己开团' }, ...openGroups] },
      name: { label: '学员姓名' },
      isBoy: { label: '男孩', type: 'switch', initial: false },
      age: { label: '年龄', type: 'number', initial: 6 },
      phone: { label: '家长电话' },
    },
    { 报名: enrolForActivity },
  )
}

export default {
  side: '家长',
  title: '家长：通知与活动',
  sections: (service) => [
    enrolmentForm(service),
    list('未读的通知', unreadNotices(service), '暂无未读通知'),
    list('未查收的生日贺卡', unopenedCards(service), '暂无未查收的贺卡'),
  ],
} satisfies People
