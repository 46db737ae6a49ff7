/*
 * Gives the enrollments of an institution their history: labels, talks, tasks and reasons for
 * leaving. The labels and reasons are stored first, because the enrollments refer to them by id.
 * The place of an enrollment in the list decides which of these it gets, while random draws fill
 * in the details. At the end, booked trial lessons are turned into an interest in the course.
 */
import { asksIntention, intentions } from '@/records/followTask'
import { addDays } from '@/service/values/days'
import type { Enrollment, Org } from '../records'
import type { Store } from '../store'
import { Random } from './random'

const labels = ['重点跟进', '老带新', '双胞胎家庭', '周末有空', '准备考级', '价格敏感', '寒假集训']
const losses = ['搬家', '时间冲突', '价格原因', '没有兴趣']
const talks = [
  '电话回访，家长说孩子回家常常自己练习，对老师很满意。',
  '家长想了解寒假班的安排，已发送课表。',
  '接孩子时聊了几句，最近学校作业多，可能要换到周末。',
  '家长询问考级的时间和费用，已答复。',
]
const tasks = [
  ['例行回访', '了解孩子本月的学习情况和家长的意见'],
  ['续费跟进', '介绍寒假续费优惠'],
  ['转介绍跟进', '邀请家长参加老带新活动'],
] as const

/** Labels, what was talked over with the families, what is still to do, and why some have left. */
export function seedFollowUps(store: Store, { id: orgId }: Org, today: string) {
  const random = new Random(orgId + 7)
  const labelIds = labels.map((name) => store.studentLabels.add({ orgId, name }).id)
  const tagIds = losses.map((content) => store.runOffTags.add({ orgId, content }).id)

  /** An afternoon between the registration and yesterday. */
  function lately({ createDate }: Enrollment) {
    // Dates compare as text, so sorting puts the later one second. For a child registered 10 days
    // ago and a draw of 25, the registration day wins, and nothing is noted before the family was
    // known.
    const day = [createDate, addDays(today, -random.between(1, 40))].sort()[1]
    // A child registered today gets an hour in the morning, as the afternoon may not have come
    // yet.
    return new Date(day).setHours(day < today ? random.between(13, 19) : 9, random.between(1, 59))
  }

  for (const [index, enrollment] of store.enrollments.where('orgId', orgId).entries()) {
    const { id: enrollId, followTeacherId: orgTeacherId } = enrollment
    const entry = { enrollId, orgTeacherId, madeAt: lately(enrollment) }
    // The last label is left out, so it exists without any student. Five is the most that one can
    // get.
    if (index % 3 === 0)
      enrollment.labelIds = labelIds
        .slice(0, -1)
        .filter(() => random.next() < 0.3)
        .slice(0, 5)
    if (enrollment.state === '流失') {
      // There is one more kind than there are reasons: index 9 gives 4, which has no tag id and is
      // logged as 无标签.
      const kind = index % (losses.length + 1)
      enrollment.runOff = { at: entry.madeAt, tagId: tagIds[kind] }
      const lines = ['学员状态：设为流失学员', `流失类别：${losses[kind] ?? '无标签'}`]
      store.followUps.add({ ...entry, type: '变更学员状态', lines })
      // Those who left get neither talks nor tasks.
      continue
    }
    if (index % 2 === 0) store.followUps.add({ ...entry, type: '学员跟进', lines: [`跟进内容：${random.pick(talks)}`] })
    if (index % 5 === 0 && enrollment.state === '在读') {
      const [type, content] = random.pick([...tasks])
      const period = { startDate: addDays(today, -45), endDate: addDays(today, 10) }
      // Tasks alternate, with index 5 done and index 10 still open. Done ones have an odd index,
      // so they never also get the talk above, and an enrollment has at most one entry here.
      const isDone = index % 10 === 5
      const task = store.followTasks.add({ ...period, enrollId, orgTeacherId, type, content, isDone })
      if (isDone && asksIntention(type)) task.intention = intentions[index % intentions.length]
      if (isDone) store.followUps.add({ ...entry, type: '', taskId: task.id, lines: [`跟踪记录：${talks[0]}`] })
    }
  }

  // Goes through the bookings of all institutions, hence the check of the class's own below.
  for (const { enrollId, classhourId } of store.studentAttendance.where('label', '预约试课')) {
    const ownClass = store.classes.get(store.classHours.get(classhourId)!.classId)!
    if (ownClass.orgId === orgId) store.courseIntents.add({ enrollId, courseId: ownClass.courseId, state: '有意向' })
  }
}
