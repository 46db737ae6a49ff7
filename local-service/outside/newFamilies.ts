/*
 * Plays a new parent who scans a teacher's registration code. The code's query names the teacher,
 * the institution and the source; together with what the parent enters it becomes an enrolment,
 * credited to that teacher. The staff are then messaged. The page builds sample codes in the same
 * query format that the handler reads.
 */
import { Refused } from '../context'
import { holdersOf, sendMessage } from '../rules/notices/messages'
import { registerStudent } from '../rules/students/students'
import { form, type People } from '../sections'
import type { Service } from '../service'

interface Registration {
  /** What the code says; only its query counts. */
  link: string
  name: string
  isBoy: boolean
  age: number
  relationship: string
  phone: string
}

/** A parent scans a teacher's code and registers the child. */
export function registerByCode(service: Service, { link, name, isBoy, age, relationship, phone }: Registration) {
  const { store } = service
  // Only the text after the first "?" is read, so the address before it doesn't matter. From
  // `?teachId=5&source=到访&orgId=2` come teacher 5 and institution 2.
  const query = new URLSearchParams(link.split('?')[1])
  const teacher = store.orgTeachers.get(Number(query.get('teachId')))
  // The institution in the code must still be the teacher's own, so a code stops working when the
  // teacher is dismissed or belongs elsewhere.
  if (!teacher || teacher.isDismissed || teacher.orgId !== Number(query.get('orgId')))
    throw new Refused('该登记码已失效')
  // Ages 0 to 99 are accepted, whole years only.
  if (!name.trim() || !Number.isInteger(age) || age < 0 || age > 99) throw new Refused('请填写学员的姓名和年龄')
  if (!/^\d{11}$/.test(phone)) throw new Refused('请填写11位手机号码')

  const source = query.get('source') ?? ''
  // A source that starts with 推荐人： is stored as 转介绍, while the message below shows it in full. A
  // code without `enrollId` gives 0, which becomes undefined, so no referrer is recorded.
  const chooseFillIn = {
    enrollTeachId: teacher.id,
    originType: source.startsWith('推荐人：') ? '转介绍' : source,
    referrerId: Number(query.get('enrollId')) || undefined,
  }
  const mustFillIn = { name: name.trim(), sex: isBoy, age, relationship, userPhone: phone }
  const enrollment = registerStudent(store, { orgId: teacher.orgId, mustFillIn, chooseFillIn }, service.now())
  enrollment.promotionTeacherId = teacher.id
  // The parent's number was verified by a text message.
  const org = store.orgs.get(teacher.orgId)!
  org.smsSent = (org.smsSent ?? 0) + 1
  const infoList = { 学员姓名: mustFillIn.name, 年龄: `${age}岁`, 家长信息: `${relationship} ${phone}`, 来源: source }
  // The teacher whose code was scanned is told along with everyone holding `check_enroll` in that
  // institution.
  sendMessage({ store, now: service.now() }, [teacher.id, ...holdersOf(store, teacher.orgId, 'check_enroll')], {
    category: '线上预约',
    title: '家长登记',
    text: `${mustFillIn.name}的家长扫${teacher.aliasname}的登记码完成了登记`,
    body: { type: '选班预约缴费类', infoList, enrollId: enrollment.id },
  })
  return `${mustFillIn.name}登记成功`
}

export default {
  side: '家长',
  title: '新生家长',
  sections({ store }) {
    const codes = [...store.orgTeachers]
      .filter(({ tags }) => tags.includes('zs_trace_tag'))
      .map(({ id, orgId, aliasname }) => ({
        value: `?teachId=${id}&source=到访&orgId=${orgId}`,
        label: `${store.orgs.get(orgId)!.name} ${aliasname}`,
      }))
    return [
      form(
        '扫码登记',
        {
          link: { label: '登记码的链接', initial: codes[0]?.value, suggestions: codes },
          name: { label: '学员姓名' },
          isBoy: { label: '男孩', type: 'switch', initial: false },
          age: { label: '年龄', type: 'number', initial: 6 },
          relationship: { label: '家长角色', initial: '妈妈' },
          phone: { label: '家长电话' },
        },
        { 登记: registerByCode },
      ),
    ]
  },
} satisfies People
