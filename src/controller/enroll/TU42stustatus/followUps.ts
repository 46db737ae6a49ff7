/*
 * Shows the student's follow-up history, filtered by type, and adds entries to it. Open tasks come
 * first: add offers them before a free entry, and opens the writing form directly when there are
 * none. The draft outlives closing the form and is emptied only by a successful save.
 */
import { computed, reactive, ref } from 'vue'
import { go } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { chooseOption } from '@/component/sheets/chooseOption'
import { taskKinds } from '@/records/followUp'
import type { MediaItem } from '@/records/mediaItem'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import type { StoredStudent } from './storedStudent'

const anyType = '不限'
/**
 * A function, so that every draft gets a pictures array of its own.
 */
const emptyDraft = () => ({ content: '', pictures: [] as MediaItem[], endTime: '', contentNext: '' })

/** The history of the contact with the family, and adding to it. */
export function useFollowUps(student: StoredStudent) {
  const { enrollId } = student
  const history = computed(() => student.trace.followUpTheRecord.followUpList)
  const type = ref(anyType)
  const draft = ref(emptyDraft())
  const isWriting = ref(false)

  const openTasks = computed(() => {
    // For a student who isn't one's own the counts stay undefined, every kind comes to 0, and add
    // goes straight to writing.
    const counts = student.isOwn ? student.trace.followUpTheRecord.followTask : undefined
    // Missing counts become 0 and kinds at 0 are dropped. Counts of 2, 0 and 1 leave two tasks and
    // a taskTotal of 3.
    return taskKinds.map((kind) => ({ ...kind, count: Number(counts?.[kind.key] ?? 0) })).filter(({ count }) => count)
  })

  async function chooseType() {
    // Only types that occur in the history are offered, once each, after the entry for no
    // restriction.
    const types = new Set<string>(history.value.map(({ taskType }) => taskType))
    // Dismissing the sheet keeps the filter as it was.
    type.value = (await chooseOption('任务类型', [anyType, ...types])) ?? type.value
  }

  async function add() {
    if (openTasks.value.length) {
      const tasks = openTasks.value.map(({ type, text, count }) => ({ id: type, text: `${text} ${count}` }))
      const options = [...tasks, { id: 'write' as const, text: '+ 日常记录' }]
      const chosen = await chooseOption<(typeof options)[number]['id']>('您有待完成的跟踪任务，请选择：', options)
      if (!chosen) return
      // A chosen task is dealt with on its own screen; only 'write' falls through to the form.
      if (chosen !== 'write') return go('stuFollowTask', { enrollId, type: chosen })
    }
    isWriting.value = true
  }

  async function save() {
    const { content, pictures, endTime, contentNext } = draft.value
    // Text or a picture is enough. A next step or an end time alone is not.
    if (!content.trim() && !pictures.length) return showAlert('请输入跟进内容')
    // The pictures go out twice, as typed urls in followMedias and as whole items in taskMedias.
    // Empty optional texts are sent as undefined.
    const entry = {
      enrollId,
      orgTeacherId: getLogin.orgTeacherId,
      content,
      contentNext: contentNext || undefined,
      endTime: endTime || undefined,
      followMedias: pictures.map(({ url }) => ({ type: '1' as const, url })),
      taskMedias: pictures,
    }
    // The resets below wait for this request, so a failure keeps the form open with its draft.
    await change('/newEnroll/updateEnrollFollowUpRecord', entry)
    isWriting.value = false
    draft.value = emptyDraft()
    // Lifts the filter, which could otherwise hide the entry just written.
    type.value = anyType
  }

  return reactive({
    shown: computed(() => history.value.filter(({ taskType }) => [anyType, taskType].includes(type.value))),
    typeText: computed(() => (type.value === anyType ? '任务类型' : type.value)),
    taskTotal: computed(() => openTasks.value.reduce((sum, { count }) => sum + count, 0)),
    draft,
    isWriting,
    chooseType,
    add,
    save,
  })
}

export type FollowUps = ReturnType<typeof useFollowUps>
