/*
 * Serves two lists with one screen: follow-up tasks set by the institution, and follow-ups that
 * teachers planned themselves. The screen's input decides which one, and may also preset a task
 * type. Each change of the filter loads the list again, and a tapped row leads to the task or to
 * the student.
 */
import { reactive, watch } from 'vue'
import { go, useScreen } from '@/app/history'
import { useToday } from '@/component/frame/useToday'
import { useLoaded } from '@/component/loading/useLoaded'
import { anyFollowed, followStateFilters, setTaskTypes, type TaskRow } from '@/records/followTask'
import type { FollowTaskType } from '@/records/followUp'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { slashed } from '@/service/values/days'

/**
 * Puts the choice 不限 in front, whose empty id means no restriction in the request. Only the entry
 * for any follow-up gets a shorter text.
 */
const orAny = <Value extends string>(values: readonly Value[]) => [
  { id: '' as Value | '', text: '不限' },
  ...values.map((id) => ({ id, text: id, short: id === anyFollowed ? '已跟踪' : undefined })),
]

/** How far a task has come; a routine visit asks for no intention. */
export function badgeOf({ taskType, followState, state }: Pick<TaskRow, 'taskType' | 'followState' | 'state'>) {
  // A task that was followed up shows the student's intention, if one is recorded: 已跟踪 with 无意向
  // gives 无意向. A routine visit, or a missing intention, leaves 已跟踪.
  const text = (taskType !== '例行回访' && followState === '已跟踪' && state) || followState
  // The tone follows the text that is shown and not the raw state, so a routine visit never turns
  // muted because of an intention.
  const tone = text === '未跟踪' || text === '不确定' ? 'warning' : text === '无意向' ? 'muted' : 'accent'
  return { text, tone } as const
}

/** The institution's follow-up tasks, or the follow-ups that teachers have planned. */
export function orgTaskListCtrl() {
  const { type: kind } = useScreen('orgTaskList').inputs
  // The input is either the word for plans or a task type. Only a task type may go into the
  // filter; for plans it starts empty.
  const isPlans = kind === '个人计划'
  const type = isPlans ? kind : '任务跟踪'
  // The filter is spread into the request as it is, so its keys are also the names that the
  // service reads.
  const filter = reactive({
    searchTxt: '',
    followState: '' as (typeof followStateFilters)[number] | '',
    taskType: (isPlans ? '' : (kind ?? '')) as FollowTaskType | '',
  })

  const { value, hasFailed, load } = useLoaded(
    async () => (await req('/revisitTask/getTaskList', { orgId: getLogin.orgId, type, ...filter })).taskList,
    { shows: ['students'] },
  )
  watch(filter, load)

  // Kept up to date while the screen is open, so a follow-up becomes due overnight. Days are
  // compared as text, which needs the year first and the same form on both sides.
  const today = useToday()
  const openTask = ({ enrollId, id }: TaskRow) => go('stuFollowTask', { enrollId, taskId: id })

  return {
    type,
    isPlans,
    filter,
    followStates: orAny(followStateFilters),
    taskTypes: orAny<FollowTaskType>(isPlans ? [...setTaskTypes, '日常记录'] : setTaskTypes),
    rows: value,
    hasFailed,
    load,
    /** The follow-up is planned for today, or was for a day before. */
    isDue: ({ planFollowDate }: TaskRow) => slashed(planFollowDate) <= today.value,
    openTask,
    openStudent(row: TaskRow) {
      const { enrollId, taskType } = row
      // A row without a student opens the task itself. For a student, renewals lead to tab 4 and
      // other types to tab 2.
      return enrollId ? go('TU42stustatus', { enrollId, tabindex: taskType === '续费跟进' ? 4 : 2 }) : openTask(row)
    },
  }
}
