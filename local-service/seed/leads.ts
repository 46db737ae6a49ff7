/*
 * Completes the enrolments of one institution with creation times, origins, trial lessons and
 * follow-up tasks. It changes enrolments in place and adds attendance and task records, so
 * enrolments, teachers, classes and class hours have to be in the store beforehand. The lists of
 * studying students and leads are taken once at the start and serve all later steps.
 */
import { addDays } from '@/service/values/days'
import type { Org } from '../records'
import { stageOf } from '../rules/recruitment/leads'
import { ageOn } from '../rules/students/birthdays'
import type { Store } from '../store'
import { Random } from './random'

/** Each with the days from today to its day. */
const plans = [
  [-2, '家长说和爸爸商量后答复，再打一次电话'],
  [0, '确认周末是否来试课'],
  [3, '发送寒假班课表和优惠'],
] as const
/** Each with the days from today to the end of its window. */
const tasks = [
  ['补课跟进', -3, '上月请假两次，和家长约定补课时间'],
  ['课消活动跟进', 0, '邀请参加周末的写生活动'],
  ['续费跟进', -1, '课时快用完了，确认下学期是否继续'],
] as const

/** When and by whom students came, leads who have had a trial lesson, and tasks that are due and overdue. */
export function seedLeads(store: Store, { id: orgId }: Org, today: string) {
  const random = new Random(orgId + 9)
  const all = store.enrollments.where('orgId', orgId)
  const studying = all.filter(({ state }) => state === '在读')
  const leads = all.filter(({ state }) => state === '潜在')
  // The last teacher with the tag; without one the tasks below have no teacher.
  const recruiterId = store.orgTeachers.where('orgId', orgId).findLast(({ tags }) => tags.includes('check_enroll'))?.id

  // Minutes start at 10, so they need no zero in front. Today's enrolments get the hour 08.
  for (const each of all)
    each.createTime = `${each.createDate < today ? random.between(10, 12) : '08'}:${random.between(10, 59)}`
  for (const lead of leads) {
    // Needs at least one studying student to pick from.
    if (lead.originType === '转介绍') lead.referrerId = random.pick(studying).id
    if (lead.originType === '分享推广') lead.promotionTeacherId = lead.followTeacherId
  }

  // Leaves out classes with one student or none, so no lead is put into a one-to-one lesson.
  const groups = store.classes
    .where('orgId', orgId)
    .filter(({ id }) => store.classStudents.where('classId', id).length > 1)
  // Created more than 14 days ago, so that the trial lesson chosen below can't precede the lead
  // itself.
  const waiting = leads.filter(
    ({ id, createDate }) => stageOf(store, id) === '待预约' && createDate < addDays(today, -14),
  )
  for (const { id: enrollId, stuId } of waiting.slice(0, 4)) {
    const age = ageOn(store.students.get(stuId)!.birthday, today)
    // Both age limits count as fitting. The lesson lies 14 to 8 days back; `findLast` takes the
    // last match in class order, which needn't be the latest date.
    const hour = groups
      .filter(({ age: [youngest, oldest] }) => age >= youngest && age <= oldest)
      .flatMap(({ id }) => store.classHours.where('classId', id))
      .findLast(({ date }) => date >= addDays(today, -14) && date < addDays(today, -7))
    if (hour)
      store.studentAttendance.add({ classhourId: hour.id, enrollId, state: '出勤', label: '预约试课', hours: 0 })
  }

  const open = { orgTeacherId: recruiterId, isDone: false }
  // The last leads, as many as there are plans, so `index` can't run past the plans; fewer leads
  // simply give fewer tasks.
  for (const [index, { id: enrollId }] of leads.slice(-plans.length).entries()) {
    const [days, content] = plans[index]
    const day = addDays(today, days)
    store.followTasks.add({ ...open, enrollId, type: '日常记录', startDate: day, endDate: day, content })
  }
  // Starts from the second studying student, leaving the first without a task.
  for (const [index, { id: enrollId }] of studying.slice(1, 1 + tasks.length).entries()) {
    const [type, days, content] = tasks[index]
    // A window of 14 days up to its end: with -3 it runs from 17 to 3 days ago and is overdue,
    // with 0 it ends today.
    const window = { startDate: addDays(today, days - 14), endDate: addDays(today, days) }
    store.followTasks.add({ ...open, ...window, enrollId, type, content })
  }
}
