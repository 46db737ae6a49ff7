import type { FollowTask, Id, OrgTeacher } from '../../records'
import type { Store } from '../../store'
import { isManager } from '../staff/rights'
import { maySee } from './studentLists'

/** What was recorded for a task, the latest first. */
export const recordsOfTask = (store: Store, { id, enrollId }: FollowTask) =>
  store.followUps
    .where('enrollId', enrollId)
    .filter(({ taskId }) => taskId === id)
    .reverse()

/** A teacher's own task is his plan; any other has one while its latest entry names a next day. */
export function planOf(store: Store, task: FollowTask) {
  const { type, isDone, startDate, content, orgTeacherId } = task
  if (type === '日常记录') return isDone ? undefined : { date: startDate, content, orgTeacherId }
  const [latest] = recordsOfTask(store, task)
  return latest?.next?.date ? { ...latest.next, orgTeacherId: latest.orgTeacherId } : undefined
}

/** A task that has begun stays until it is done, its window is over and nothing more is planned. Open ones first. */
export const currentTasksOf = (store: Store, enrollId: Id, today: string) =>
  store.followTasks
    .where('enrollId', enrollId)
    .filter(
      (task) =>
        planOf(store, task) ||
        (task.type !== '日常记录' && task.startDate <= today && (!task.isDone || task.endDate >= today)),
    )
    .sort(byUrgency)

const byUrgency = (a: FollowTask, b: FollowTask) =>
  Number(a.isDone) - Number(b.isDone) || a.endDate.localeCompare(b.endDate)

/** The tasks of a member's students and his own: those that the institution has set, and the planned follow-ups. */
export function tasksFor(store: Store, member: OrgTeacher, today: string) {
  const all = store.enrollments.where('orgId', member.orgId).flatMap(({ id }) => currentTasksOf(store, id, today))
  const isHis = (task: FollowTask) =>
    task.orgTeacherId === member.id || maySee(store, member, store.enrollments.get(task.enrollId)!, today)
  const isHisPlan = (task: FollowTask) => {
    const plan = planOf(store, task)
    return plan && (isManager(member) || plan.orgTeacherId === member.id)
  }
  return {
    任务跟踪: all.filter((task) => task.type !== '日常记录' && isHis(task)).sort(byUrgency),
    个人计划: all.filter(isHisPlan).sort((a, b) => planOf(store, a)!.date.localeCompare(planOf(store, b)!.date)),
  }
}
