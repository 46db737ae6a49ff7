/*
 * Serves the follow-up tasks of enrolled students: the tasks of one enrollment, a teacher's
 * searchable lists and progress cards, the history of a task, and the entry that carries a task
 * out. A task holds no organisation that is checked here; it is derived from the enrollment,
 * through ownTask. addFollowTask writes a follow-up record first and then stores the task again,
 * and the isDone and intention it sets there are what the filters and counts of the list methods
 * read.
 */
import { anyFollowed, asksIntention, setTaskTypes, type TaskKind } from '@/records/followTask'
import { dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../context'
import type { FollowTask, Id } from '../records'
import { childOf, followTask, taskRow, taskStudent } from '../rows/followTasks'
import { followUpRecord } from '../rows/followUps'
import { currentTasksOf, recordsOfTask, tasksFor } from '../rules/students/followTasks'
import { ownEnrollment } from '../rules/students/students'

/**
 * A task that doesn't exist and one whose enrollment belongs to another organisation get the same
 * refusal. The member is returned too because addFollowTask signs its entry with it.
 */
function ownTask(context: Context, orgId: Id, id: Id) {
  const task = context.store.followTasks.get(id)
  if (!task || ownEnrollment(context, task.enrollId).orgId !== orgId) throw new Refused('该任务不存在')
  return { task, member: context.memberOf(orgId) }
}

function taskListOf(context: Context, enrollId: Id) {
  const { store, now } = context
  const { id } = ownEnrollment(context, enrollId)
  return currentTasksOf(store, id, dateToStr(now)).map((task) => followTask(store, task))
}

const listsOf = ({ store, now, memberOf }: Context, orgId: Id) => tasksFor(store, memberOf(orgId), dateToStr(now))

/**
 * An undone task matches 未跟踪 only. A done task with the intention 不确定 is found under 不确定 and under
 * anyFollowed, but not under 未跟踪.
 */
const isInState = ({ isDone, intention }: FollowTask, state: string) =>
  state === '未跟踪' ? !isDone : isDone && (state === anyFollowed || state === intention)

export default {
  getStuFollowTask: ({ enrollId }, context) => ({ taskList: taskListOf(context, enrollId) }),

  getStuBeFollowTask: ({ enrollId }, context) => ({
    taskList: taskListOf(context, enrollId),
    ...taskStudent(context.store, enrollId),
  }),

  getTaskStuList({ orgId }, context) {
    const tasks = Object.values(listsOf(context, orgId)).flat()
    // The Set keeps the first occurrence, so a student with several tasks, or with tasks in more
    // than one list, appears once.
    return { stuList: [...new Set(tasks.map(({ enrollId }) => enrollId))].map((id) => taskStudent(context.store, id)) }
  },

  getTaskList({ orgId, searchTxt, followState, taskType, type }, context) {
    const { store, now } = context
    const tasks = listsOf(context, orgId)[type].filter((task) => {
      const { name, aliasname } = childOf(store, task.enrollId)
      // Empty criteria filter nothing: every name includes an empty searchTxt, and an empty
      // taskType or followState skips its test.
      return (
        (name.includes(searchTxt) || aliasname.includes(searchTxt)) &&
        (!taskType || task.type === taskType) &&
        (!followState || isInState(task, followState))
      )
    })
    return { taskList: tasks.map((task) => taskRow(store, task, type === '个人计划', dateToStr(now))) }
  },

  /** A plan that is carried out is none any more. */
  getCurrenTask({ orgId }, context) {
    const { 任务跟踪: set, 个人计划: plans } = listsOf(context, orgId)
    // A total of 0 yields an empty list, which leaves the card out. With 5 tasks of which 2 are
    // done, followNum is 3.
    const card = (type: TaskKind, totalFollowNum: number, hasFollowNum: number) =>
      totalFollowNum ? [{ type, totalFollowNum, hasFollowNum, followNum: totalFollowNum - hasFollowNum }] : []
    const cards = setTaskTypes.flatMap((type) => {
      const tasks = set.filter((task) => task.type === type)
      return card(type, tasks.length, tasks.filter(({ isDone }) => isDone).length)
    })
    const tasks = [...cards, ...card('个人计划', plans.length, 0)]
    return tasks.length ? { tasks } : {}
  },

  getHistoryFollowTask({ orgId, id }, context) {
    const entries = recordsOfTask(context.store, ownTask(context, orgId, id).task)
    return entries.length ? { followUpList: entries.map((entry) => followUpRecord(context.store, entry)) } : {}
  },

  /** A teacher's own task moves on to the day that is planned next, with its history. */
  addFollowTask({ orgId, id, state, content, media: medias, followDate, followContent }, context) {
    const { store, now } = context
    const { task, member } = ownTask(context, orgId, id)
    const { enrollId, type, startDate, endDate } = task
    const isOwn = type === '日常记录'
    if (followContent && !followDate) throw new Refused('请选择计划下次跟踪日期！')
    // Both limits are themselves allowed. A 日常记录 task may be planned past its endDate, since its
    // dates move along with the plan.
    if (followDate && (followDate < startDate || (!isOwn && followDate > endDate))) {
      throw new Refused('计划跟踪日期不在任务期限内')
    }
    // A missing state counts as 不确定. For types that ask no intention it stays undefined, and no
    // 跟踪结果 line is written.
    const intention = asksIntention(type) ? state || '不确定' : undefined
    const lines = [`跟踪记录：${content}`, ...(intention ? [`跟踪结果：${intention}`] : [])]
    const next = followDate ? { date: followDate, content: followContent } : undefined
    const entry = { enrollId, taskId: id, type: '', orgTeacherId: member.id, madeAt: now.getTime() }
    store.followUps.add({ ...entry, lines, medias, next })
    const moved = { startDate: followDate, endDate: followDate, content: followContent || task.content }
    // The spread keeps the task's id, so entries written earlier under taskId still belong to it.
    // Other types are closed even when a next date is given; that date then stands only in the
    // follow-up record.
    store.followTasks.add(isOwn && next ? { ...task, ...moved, isDone: false } : { ...task, isDone: true, intention })
    return { result: true }
  },
} satisfies Actions<'revisitTask'>
