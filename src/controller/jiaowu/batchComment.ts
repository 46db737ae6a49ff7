/*
 * Writes one comment, as text, recording or both, to several students at once. The first step
 * ticks students who have no comment yet, the second takes the comment. Publishing asks whether it
 * is a draft, loads the summary again to drop whoever has got a comment meanwhile, and sends the
 * rest only if nobody was dropped.
 */
import { computed, ref, shallowRef, watch } from 'vue'
import { useLeaveGuard, useScreen } from '@/app/history'
import { holdTaps } from '@/app/overlays'
import { showAlert } from '@/app/prompts'
import { useTicks } from '@/component/lists/useTicks'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption } from '@/component/sheets/chooseOption'
import { lacksComment } from '@/component/teaching/summary'
import { mayDropChanges } from '@/component/works/changes'
import type { MediaItem } from '@/records/mediaItem'
import type { SummaryStudent } from '@/records/teaching'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'

/**
 * The type is part of the key so that equal ids of different types stay apart.
 */
const keyOf = ({ type, id }: SummaryStudent) => `${type}-${id}`

/** Those who can get a comment come first. */
const rowsOf = (stuList: readonly SummaryStudent[]) =>
  stuList
    .map((student) => ({ ...student, key: keyOf(student), isDis: !lacksComment(student) }))
    .sort((a, b) => Number(a.isDis) - Number(b.isDis))

/** One comment for several students of a class hour who have none yet. */
export function batchCommentCtrl() {
  const { inputs, finish } = useScreen('batchComment')
  const { classhourId } = inputs
  const students = shallowRef(rowsOf(inputs.stuList))
  const open = computed(() => students.value.filter(({ isDis }) => !isDis))
  const ticks = useTicks(() => open.value, 'key')

  const step = ref<1 | 2>(1)
  watch(step, () => holdTaps())
  const courseRemark = ref('')
  const audio = ref<MediaItem | null>(null)
  const hasContent = computed(() => Boolean(courseRemark.value || audio.value))
  const { value: classInfo, load } = useLoaded(() => req('/classhourstudent/getREStuList', { classhourId }), {
    isLater: true,
  })

  async function next() {
    if (!ticks.rows.length) return showAlert('请至少选择一个批量点评的学员！')
    step.value = 2
    await load()
  }

  /** The comment would replace one that a colleague has written meanwhile: whoever has one is no longer ticked. */
  async function refuseIfCommented() {
    // Taken before the list is replaced, since the names of those who lose their tick are needed
    // below.
    const chosen = ticks.rows
    students.value = rowsOf((await req('/jiaowu/getClasshourSummary', { classhourId })).stuList)
    ticks.keepOnly(open.value)
    // If others are still ticked, the second step stays open and the next tap publishes for them.
    // With 贝贝 and 晨晨 ticked and 贝贝 commented on meanwhile, names is 贝贝 and 晨晨 stays.
    if (!ticks.rows.length) step.value = 1
    const names = chosen.filter((student) => !ticks.has(student)).map(({ name }) => name)
    refuseIfChanged([], names, `${names.join('、')}的点评`)
  }

  async function publish() {
    const way = await chooseOption('发布', ['暂存为草稿', '发布给家长'])
    if (!way) return
    // Must come before stuIds is built. A refusal ends publish here, so nothing is sent and the
    // comment stays.
    await refuseIfCommented()
    const isDraft = way === '暂存为草稿'
    const stuIds = ticks.rows.map(({ id, type }) => ({ id, type }))
    const comment = { courseRemark: courseRemark.value, audio: audio.value ?? undefined, isDraft }
    await change('/classhourstudent/batchSetREInfo', { classhourId, stuIds, ...comment })
    showAlert(isDraft ? '保存草稿成功!' : '发布成功!')
    await finish()
  }

  // The phone's back button is easily pressed once too often, as when the keyboard is put away.
  useLeaveGuard(() => !hasContent.value || mayDropChanges())

  return { classhourId, students, ticks, step, courseRemark, audio, hasContent, classInfo, next, publish }
}
