/*
 * Acts as a visitor to an institution's public site, who can look at it or book a place for a
 * child. Both actions first pass `publicSite`, so an institution that isn't open is refused before
 * anything is counted or stored. A booking registers the child, raises the counter and then tells
 * the staff.
 */
import { Refused } from '../context'
import type { Id } from '../records'
import { holdersOf, sendMessage } from '../rules/notices/messages'
import { registerStudent } from '../rules/students/students'
import { button, choicesOf, form, list, type People } from '../sections'
import type { Service } from '../service'

/**
 * An unknown institution gets the same refusal as one whose site is closed.
 */
function publicSite({ store }: Service, orgId: Id) {
  const org = store.orgs.get(orgId)
  if (!org?.publicity?.isOpen) throw new Refused('该机构的微官网暂未公开')
  return org
}

export function visitSite(service: Service, { orgId }: { orgId: Id }) {
  const org = publicSite(service, orgId)
  // The counter is absent until the first visit, which makes it 1.
  org.siteViews = (org.siteViews ?? 0) + 1
  return `已浏览${org.name}的微官网`
}

interface Booking {
  orgId: Id
  name: string
  isBoy: boolean
  age: number
  phone: string
}

/** The child becomes a lead of the head of enrolment. */
export function bookOnSite(service: Service, { orgId, name, isBoy, age, phone }: Booking) {
  const { store, now } = service
  const org = publicSite(service, orgId)
  // A name of blanks counts as missing. Ages from 0 to 99 and exactly eleven digits pass.
  if (!name.trim() || !Number.isInteger(age) || age < 0 || age > 99 || !/^\d{11}$/.test(phone))
    throw new Refused('请填写学员的姓名、年龄和11位手机号码')
  const head = store.orgTeachers.get(org.publicity?.enrollTeacherId)
  // A head who was dismissed, or none at all, leaves the child without an enrolment teacher; the
  // booking still goes through.
  const enrollTeachId = head?.isDismissed ? undefined : head?.id
  const mustFillIn = { name: name.trim(), sex: isBoy, age, relationship: '妈妈', userPhone: phone }
  const chooseFillIn = { enrollTeachId, originType: '分享推广' }
  // Comes before the message, which carries the new enrolment's id.
  const { id: enrollId } = registerStudent(store, { orgId, mustFillIn, chooseFillIn }, now())
  org.siteBookings = (org.siteBookings ?? 0) + 1
  // Besides the head of enrolment, everyone returned for the `check_enroll` right is addressed.
  sendMessage({ store, now: now() }, [enrollTeachId, ...holdersOf(store, orgId, 'check_enroll')], {
    category: '线上预约',
    title: '微官网预约',
    text: `${mustFillIn.name}的家长在微官网上提交了预约`,
    body: {
      type: '选班预约缴费类',
      infoList: { 学员姓名: mustFillIn.name, 年龄: `${age}岁`, 家长电话: phone },
      enrollId,
    },
  })
  return '预约成功'
}

export default {
  side: '家长',
  title: '微官网访客',
  sections({ store }) {
    const orgs = store.orgs.filter(({ publicity }) => !!publicity?.isOpen)
    return [
      list(
        '公开的微官网',
        orgs.map(({ id, name, siteViews = 0 }) => ({
          text: name,
          value: `${siteViews} 次浏览`,
          buttons: [button('浏览', visitSite, { orgId: id })],
        })),
        '暂无机构公开微官网',
      ),
      form(
        '在线预约',
        {
          orgId: { label: '机构', choices: choicesOf(orgs, ({ name }) => name) },
          name: { label: '学员姓名' },
          isBoy: { label: '男孩', type: 'switch', initial: false },
          age: { label: '年龄', type: 'number', initial: 6 },
          phone: { label: '妈妈的电话' },
        },
        { 预约: bookOnSite },
      ),
    ]
  },
} satisfies People
