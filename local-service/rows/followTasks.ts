/*
 * Turns a stored follow-up task into the two shapes that are sent out: a short one with a compact
 * date label, and a list row that adds the student and the latest record. Both spread the same
 * base facts, so the done state and the intention read alike in either. The planned next contact
 * is looked up through the rules and may be missing.
 */
import type { FollowTask as SentTask, TaskRow, TaskStudent } from '@/records/followTask'
import { dateToStr } from '@/service/values/days'
import type { FollowTask, Id } from '../records'
import { ageOn } from '../rules/students/birthdays'
import { planOf, recordsOfTask } from '../rules/students/followTasks'
import { sexText } from '../rules/students/students'
import type { Store } from '../store'

/**
 * Both lookups are asserted, so the enrollment and its student must exist or this throws.
 */
export const childOf = (store: Store, enrollId: Id) => store.students.get(store.enrollments.get(enrollId)!.stuId)!

export function taskStudent(store: Store, enrollId: Id): TaskStudent {
  const { name, portraitLink } = childOf(store, enrollId)
  return { enrollId, stuName: name, stuIco: portraitLink }
}

const facts = ({ id, content, isDone, intention }: FollowTask) =>
  ({ id, content, followState: isDone ? '已跟踪' : '未跟踪', state: intention ?? '' }) as const

export function followTask(store: Store, task: FollowTask): SentTask {
  const { type, startDate, endDate } = task
  const isOwn = type === '日常记录'
  // With the year cut off, "2026/03/05" becomes "03.05"; a task with both dates reads
  // "03.05-03.09". A task of type 日常记录 shows its start day alone.
  const date = (isOwn ? [startDate] : [startDate, endDate]).map((day) => day.slice(5).replace('/', '.')).join('-')
  // A task of type 日常记录 skips the lookup, so both follow fields stay undefined for it.
  const plan = isOwn ? undefined : planOf(store, task)
  const year = Number(startDate.slice(0, 4))
  return { ...facts(task), type, year, date, followDate: plan?.date, followContent: plan?.content }
}

/** In the list of plans a row tells the plan in place of the task. */
export function taskRow(store: Store, task: FollowTask, isPlan: boolean, today: string): TaskRow {
  const { sex, birthday } = childOf(store, task.enrollId)
  // Takes the first record as the latest, so it relies on recordsOfTask putting the newest in
  // front.
  const [latest] = recordsOfTask(store, task)
  const plan = planOf(store, task)
  return {
    ...facts(task),
    ...taskStudent(store, task.enrollId),
    stuSex: sexText(sex),
    stuAge: ageOn(birthday, today),
    taskType: task.type,
    planFollowDate: isPlan && plan ? plan.date : `${task.startDate}-${task.endDate}`,
    content: (isPlan && plan?.content) || task.content,
    endFollowDate: latest && dateToStr(latest.madeAt),
    nextFollowDate: plan?.date,
  }
}
