/*
 * Reads the follow-up tasks of an institution and its students, and records a follow-up. The reads
 * range from one student's tasks to lists for the whole institution, and one of them can be
 * searched and filtered. Adding a follow-up also takes the day and text of a next one.
 */
import * as v from 'valibot'
import {
  type CurrentTask,
  type FollowTask,
  followStateFilters,
  intentions,
  setTaskTypes,
  type TaskRow,
  type TaskStudent,
} from '@/records/followTask'
import type { FollowUpRecord } from '@/records/followUp'
import { adds, type Result, reads } from './contract'
import { pictures } from './feeFields'
import { day, id, orEmpty, text } from './fields'

/**
 * `taskType` allows "日常记录" besides the types in `setTaskTypes`. In `addFollowTask`, `content`
 * needs 1 to 600 characters, while `followContent` may be empty and ends at 100.
 */
export default {
  '/revisitTask/getStuBeFollowTask': reads<TaskStudent & { taskList?: FollowTask[] }>()({ orgId: id, enrollId: id }),
  '/revisitTask/getStuFollowTask': reads<{ taskList?: FollowTask[] }>()({ orgId: id, enrollId: id }),
  '/revisitTask/getTaskStuList': reads<{ stuList: TaskStudent[] }>()({ orgId: id }),
  '/revisitTask/getHistoryFollowTask': reads<{ followUpList?: FollowUpRecord[] }>()({ orgId: id, id }),
  '/revisitTask/getCurrenTask': reads<{ tasks?: CurrentTask[] }>()({ orgId: id }),
  '/revisitTask/getTaskList': reads<{ taskList: TaskRow[] }>()({
    orgId: id,
    searchTxt: text,
    followState: orEmpty(v.picklist(followStateFilters)),
    taskType: orEmpty(v.picklist([...setTaskTypes, '日常记录'])),
    type: v.picklist(['任务跟踪', '个人计划']),
  }),
  '/revisitTask/addFollowTask': adds<Result>(['students'])({
    orgId: id,
    id,
    state: v.optional(orEmpty(v.picklist(intentions))),
    content: v.pipe(text, v.nonEmpty(), v.maxLength(600)),
    media: pictures(20),
    followDate: orEmpty(day),
    followContent: v.pipe(text, v.maxLength(100)),
  }),
}
