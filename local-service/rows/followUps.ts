/*
 * Shapes a follow-up entry for display, in one of two layouts depending on whether its task can be
 * found. Both share the same head of type, teacher and time.
 */
import type { FollowUpRecord } from '@/records/followUp'
import { momentText } from '@/service/values/days'
import type { FollowUp } from '../records'
import type { Store } from '../store'

export const followUpTime = ({ madeAt }: Pick<FollowUp, 'madeAt'>) => momentText(madeAt)

export function followUpRecord(store: Store, entry: Omit<FollowUp, 'id'>): FollowUpRecord {
  const { type, taskId, orgTeacherId, lines, medias = [], next } = entry
  const head = { type, teachName: store.orgTeachers.get(orgTeacherId)?.aliasname ?? '', dateTime: followUpTime(entry) }
  const task = store.followTasks.get(taskId)
  // Without a task the next plan is split into separate content and date fields, and the medias go
  // out as a flat list.
  if (!task) {
    const plan = { nextPlanContent: next ? [`下次跟进：${next.content}`] : [], nextPlanDate: next?.date ?? '' }
    return { ...head, ...plan, taskType: '系统记录', info: lines, medias }
  }
  const planned = next ? [`下次跟进：${next.date} ${next.content}`] : []
  // The index is the number of written lines: after two lines the medias carry index 2, the place
  // in info just behind them, where the next plan or the task text follows.
  return {
    ...head,
    taskType: task.type,
    info: [...lines, ...planned, `任务内容：${task.content}`],
    taskMedias: medias.length ? [{ index: lines.length, mediaDtos: medias }] : [],
  }
}
