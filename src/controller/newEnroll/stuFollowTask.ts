/*
 * Loads a student's tasks and gives each an entry of its own, in which the follow-up is written
 * until it is submitted. With a taskId the students of the task list are loaded too, and the tasks
 * of a neighbour follow when the user steps to him. Every change of task goes through show, which
 * clears the mark that makes the screen ask before it is left. Submitting first compares the plan
 * on the screen with the stored one, then sends the entry together with its uploads.
 */
import { computed, onScopeDispose, ref, watch } from 'vue'
import { useLeaveGuard, useScreen } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { useReload } from '@/component/loading/useReload'
import { useUploads } from '@/component/works/useUploads'
import type { FollowTask, TaskStudent } from '@/records/followTask'
import type { FollowUpRecord } from '@/records/followUp'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { type Entry, newEntry, planOf } from './stuFollowTask/tasks'

/**
 * The history stays undefined until it is first opened; an empty list means that it was asked for
 * and there is none.
 */
type OpenTask = FollowTask & { entry: Entry; history?: FollowUpRecord[] }
/**
 * For a student beside the chosen one, tasks is undefined until the user steps to him.
 */
type Student = TaskStudent & { tasks?: OpenTask[] }

const opened = (tasks: FollowTask[] = []): OpenTask[] => tasks.map((task) => ({ ...task, entry: newEntry(task) }))

/** Records a follow-up for one of a student's tasks; from the task list, also for those of the students beside him. */
export function stuFollowTaskCtrl() {
  const { inputs, finish } = useScreen('stuFollowTask')
  const { enrollId, type, taskId } = inputs
  const { orgId } = getLogin
  const uploads = useUploads()
  const student = ref<Student>()
  const task = ref<OpenTask>()
  const isChanged = ref(false)
  const isHistoryOpen = ref(false)

  const askTasks = async (enrollId: Id) => (await req('/revisitTask/getStuFollowTask', { orgId, enrollId })).taskList
  const loadTasks = async (enrollId: Id) => opened(await askTasks(enrollId))

  // Falls back to the student alone if no taskId is given, or if he isn't in the task list any
  // more. He then has no neighbours.
  async function loadStudents(): Promise<Student[]> {
    const all: Student[] = taskId ? (await req('/revisitTask/getTaskStuList', { orgId })).stuList : []
    const listed = all.find((each) => isSame(each.enrollId, enrollId))
    if (listed) {
      listed.tasks = await loadTasks(enrollId)
      return all
    }
    const { taskList, ...only } = await req('/revisitTask/getStuBeFollowTask', { orgId, enrollId })
    return [{ ...only, tasks: opened(taskList) }]
  }

  const { value: students, hasFailed, load } = useLoaded(loadStudents, { fillsForm: true })
  watch(students, (all) => {
    student.value = all?.find((each) => isSame(each.enrollId, enrollId))
    show(student.value?.tasks?.find((each) => (taskId ? isSame(each.id, taskId) : !type || each.type === type)))
  })

  // The mark stays until another task is shown, even if the change is undone.
  watch(
    () => task.value?.entry,
    () => {
      isChanged.value = true
    },
    { deep: true, flush: 'sync' },
  )

  // Setting the task sets off the synchronous watcher above, which marks a change. The mark
  // therefore has to be cleared after it, and a watcher that ran later would set it again.
  function show(next?: OpenTask) {
    task.value = next
    isChanged.value = false
  }

  const mayLeave = async () => !isChanged.value || confirmAlert('您修改的信息未发布，确定离开吗？')
  useLeaveGuard(mayLeave)
  onScopeDispose(() => uploads.settle([]))

  // Plain indexing gives undefined for -1, so the first student has nobody before him; at(-1)
  // would wrap round to the last.
  const neighbour = (by: 1 | -1) => student.value && students.value?.[students.value.indexOf(student.value) + by]

  async function step(by: 1 | -1) {
    const next = neighbour(by)
    if (!next || !(await mayLeave())) return
    // Loaded before anything is given up: if this fails, the current entry still has its pictures.
    // Tasks loaded earlier are kept with their entries.
    next.tasks ??= await loadTasks(next.enrollId)
    uploads.settle([])
    // The entries outlive the step, so they must go back to the media that came with the task and
    // not name uploads that were just dropped.
    for (const each of student.value?.tasks ?? []) each.entry.media = newEntry(each).media
    student.value = next
    show(next.tasks[0])
  }

  /** A follow-up replaces what was planned next, and the family's intention, which a colleague may have changed. */
  async function renewPlan(shown: OpenTask) {
    const stored = (await askTasks(student.value!.enrollId))?.find(({ id }) => isSame(id, shown.id))
    if (!stored) return
    const { state } = stored
    // Has to run before shown is updated, as an untouched intention is recognised by still being
    // equal to the one loaded.
    if (shown.entry.state === shown.state) shown.entry.state = state
    const seen = planOf(shown)
    // The stored plan is taken over before the comparison can refuse, so the user sees it, and his
    // next try finds both alike.
    Object.assign(shown, planOf(stored), { state })
    refuseIfChanged(seen, planOf(stored), '跟踪计划')
  }

  async function submit(shown: OpenTask) {
    const { id, entry } = shown
    if (!entry.content.trim()) return showAlert('请输入跟踪内容！')
    // A day without a text is let through; only a text without a day is stopped.
    if (entry.followContent && !entry.followDate) return showAlert('请选择计划下次跟踪日期！')
    await renewPlan(shown)
    // The entry is read after renewPlan, which may have changed its intention.
    await uploads.save(change('/revisitTask/addFollowTask', { orgId, id, ...entry }), entry.media)
    await finish()
  }

  // Dropping the held histories makes openHistory ask again, for example after a submission whose
  // reply was lost.
  useReload(() => {
    for (const each of students.value?.flatMap(({ tasks = [] }) => tasks) ?? []) each.history = undefined
  })

  async function openHistory(shown: OpenTask) {
    shown.history ??= (await req('/revisitTask/getHistoryFollowTask', { orgId, id: shown.id })).followUpList
    if (shown.history?.length) isHistoryOpen.value = true
    else await showAlert('暂无历史跟踪记录')
  }

  return {
    student,
    tasks: computed(() => student.value?.tasks ?? []),
    task,
    isChanged,
    isHistoryOpen,
    hasFailed,
    load,
    neighbour,
    step,
    submit,
    openHistory,
    noteUploads: uploads.add,
    async select(index: number) {
      const next = student.value?.tasks?.[index]
      if (next !== task.value && (await mayLeave())) show(next)
    },
  }
}
