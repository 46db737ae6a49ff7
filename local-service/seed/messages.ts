/*
 * Sends sample messages for one institution by looking through the records already in the store
 * for lessons, ratings and charges that give rise to them. Each message goes out through a context
 * from `at`, which pairs the store with a moment in the past, so it looks as if it had been sent
 * then. Steps that find no fitting record are skipped, so a small institution gets fewer messages.
 * Some steps also add records, and the marking of old messages as read has to come last.
 */
import { joinRequestTitle } from '@/records/message'
import { addDays } from '@/service/values/days'
import type { Org } from '../records'
import { isSelectable } from '../rules/classes/classSelection'
import { chargeStatusOf, isPast } from '../rules/fees/chargeStates'
import { expectedIn, isAttendanceDone, renewalOf } from '../rules/fees/ledger'
import { waitingRenewalOf } from '../rules/fees/onlinePayments'
import { staffOf, studentLesson, tellOfLeave } from '../rules/notices/lessonMessages'
import { holdersOf, type NewMessage, sendMessage } from '../rules/notices/messages'
import { tellOfRenewalOrder, warnOfCharge } from '../rules/notices/moneyMessages'
import { managerTags } from '../rules/staff/rights'
import { studentOf } from '../rules/teaching/works'
import type { Store } from '../store'
import { addUser } from './people'

/** The messages that the other sample data haven't raised by themselves; what is older than three days was read. */
export function seedMessages(store: Store, org: Org, today: string) {
  const { id: orgId } = org
  const at = (daysAgo: number, time: string) => ({ store, now: new Date(`${addDays(today, -daysAgo)} ${time}`) })
  const everybody = store.orgTeachers.where('orgId', orgId).map(({ id }) => id)
  // Staff holding the manager tags; they get what concerns membership and accounts, while notices
  // of the system go to everybody.
  const managers = holdersOf(store, orgId, ...managerTags)
  const tellAll = (daysAgo: number, message: NewMessage) => sendMessage(at(daysAgo, '08:00'), everybody, message)

  tellAll(9, {
    category: '系统通知',
    title: '欢迎使用通知提醒',
    text: '家长请假、缴费和选班都会在这里通知您。',
    body: {
      type: '文字展示类',
      html: '<p>家长<b>请假</b>、<b>缴费</b>和<b>选班</b>都会在这里通知您。</p><p>在“设置”中可以选择接收哪些提醒。</p>',
    },
  })
  tellAll(2, {
    category: '系统通知',
    title: '使用小贴士',
    text: '三个让日常工作更快的方法',
    body: {
      type: '多行文本类',
      contents: [
        '搜索学员或班级时，可以只输入拼音首字母。',
        '在消息列表向左滑动一条消息，可以删除它。',
        '家长线上支付后，在消息中点“去核销”即可登记费用。',
      ],
    },
  })
  const poster = store.medias.add({ orgId, mediaType: 1, fileName: '3.png', key: 'works/3.png', isDisabled: false })
  tellAll(1, {
    category: '系统通知',
    title: '少儿书画作品征集',
    text: '本季作品征集开始了。\n欢迎各位老师推荐学员参加，详情见链接。',
    body: { type: '多媒体消息类', links: ['https://example.com/works'], mediaIds: [poster.id] },
  })

  // Only with more than three teachers. The phone number is fixed, so a second institution of that
  // size would add a user with the same number.
  if (everybody.length > 3) {
    const person = {
      name: '沈雨桐',
      aliasname: '沈老师',
      sex: 0,
      portraitLink: '/storage/app/headIco/teacher/2.png',
    } as const
    // A user and a teacher, but no membership in the institution: the request is still to be
    // answered, and the message carries the teacher's id for that.
    const teacher = store.teachers.add({ ...person, userId: addUser(store, '13700009001').id })
    sendMessage(at(1, '16:20'), managers, {
      category: '系统通知',
      title: joinRequestTitle,
      text: `${person.name}（13700009001）申请加入${org.name}`,
      body: { type: '同意类', teacherId: teacher.id },
    })
  }

  const classes = store.classes.where('orgId', orgId)
  // Sorted by date as text, which works because the dates are written year first with fixed
  // widths.
  const hours = classes
    .flatMap(({ id }) => store.classHours.where('classId', id))
    .filter(({ state }) => state === '正常')
    .sort((a, b) => a.date.localeCompare(b.date))
  // The two earliest lessons from the third day ahead on that expect a student. One gets a
  // reminder, the other a leave; either can be missing.
  const [planned, missed] = hours.filter((hour) => hour.date > addDays(today, 2) && expectedIn(store, hour).length)
  if (planned) {
    const [{ enrollId }] = expectedIn(store, planned)
    const lesson = studentLesson(store, planned, enrollId)
    sendMessage(at(0, '07:30'), staffOf(store, planned), {
      category: '课程通知',
      title: '上课提醒',
      text: `请确认${lesson.stuName}是否参加${lesson.className}的下一节课`,
      body: { type: '请假出勤类', lesson, classhourId: planned.id, enrollId },
    })
  }
  if (missed) {
    const [entry] = expectedIn(store, missed)
    const reason = '家里有事，要回老家两天'
    // The parent's answer is stored as well as announced, so the message and the attendance record
    // agree.
    store.studentAttendance.add({ ...entry, parentAnswer: { comes: false, reason } })
    tellOfLeave(at(1, '20:15'), missed, entry.enrollId, reason)
  }

  // Lessons of the last seven days, today included, whose attendance isn't done: the lower bound
  // is exclusive, so the earliest is six days ago.
  const open = hours.filter(
    (hour) => hour.date <= today && hour.date > addDays(today, -7) && !isAttendanceDone(store, hour),
  )
  // One message for each teacher, with only the lessons they are staff of. A lesson with two such
  // teachers appears in both messages.
  for (const id of everybody) {
    const classhourIds = open.filter((hour) => staffOf(store, hour).includes(id)).map((hour) => hour.id)
    if (!classhourIds.length) continue
    const text = `您有${classhourIds.length}节课尚未完成考勤`
    sendMessage(at(0, '08:00'), [id], {
      category: '考勤提醒',
      title: '考勤提醒',
      text,
      body: { type: '考勤提醒类', classhourIds },
    })
  }

  // Ratings are tied to the institution through the enrolment; the last one in store order is
  // used.
  const rating = store.studentRatings.filter(({ enrollId }) => store.enrollments.get(enrollId)?.orgId === orgId).at(-1)
  if (rating) {
    const hour = store.classHours.get(rating.classhourId)!
    const { id: stuId, name } = studentOf(store, rating)
    const link = { state: 'evaluationInfo', classhourId: hour.id, stuId }
    // Sent at the moment the rating was saved, not at a time counted from today.
    sendMessage({ store, now: new Date(rating.savedAt) }, staffOf(store, hour), {
      category: '课程通知',
      title: '家长评价',
      text: `${name}的家长评价了这节课`,
      body: { type: '查看类', link, lesson: studentLesson(store, hour, rating.enrollId) },
    })
  }

  const charges = store.charges.where('orgId', orgId).filter((charge) => !isPast(store, charge, today))
  // Spreads the warnings over six days: the first charge is dated yesterday, the sixth six days
  // ago, and the seventh yesterday again.
  for (const [index, charge] of charges.entries()) warnOfCharge(at(1 + (index % 6), '18:00'), charge)
  // Charges about to expire with no renewal, made or waiting. The first gets a renewal order, the
  // second an account picture.
  const [renewing, ending] = charges.filter(
    (charge) =>
      chargeStatusOf(store, charge, today) === '即将到期' &&
      !renewalOf(store, charge) &&
      !waitingRenewalOf(store, charge),
  )
  if (renewing) tellOfRenewalOrder(at(1, '12:40'), renewing)
  if (ending) {
    const text = `${studentOf(store, ending).name}的“${ending.name}”本周的账户情况`
    const body = { type: '图片展示类', chargeId: ending.id } as const
    sendMessage(at(2, '09:00'), managers, { category: '费用提醒', title: '账户提醒', text, body })
  }

  const selectable = classes.find((each) => isSelectable(each, today))
  const place = selectable && store.classStudents.where('classId', selectable.id).at(-1)
  // Dates the selection to 07:45 on the day the student joined.
  if (place) store.classStudents.add({ ...place, selectedAt: new Date(`${place.joinDate} 07:45`).getTime() })

  // The limit is midnight at the start of the day three days ago, so a message from 18:00 that day
  // stays unread and one from the day before is read. This goes over the messages of all
  // institutions, and `||=` keeps those that were already read.
  const readUntil = at(3, '00:00').now.getTime()
  for (const message of store.messages) message.isRead ||= message.sentAt < readUntil
}
