/*
 * Lets a teacher set the homework of a class hour, with a deadline and an optional time for
 * reviewing. The stored record is turned into a form of plain texts, edits go through one function
 * that also decides whether there is something to publish, and publishing turns the texts back
 * into dates. The record is kept beside the form because its deadline tells a new homework from a
 * published one. Leaving with unpublished changes is held up by a guard.
 */
import { ref, shallowRef, watch } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { ask, useGoBack, useLeaveGuard, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useRecordForm } from '@/component/loading/useRecordForm'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import { contentOf, mayDropChanges } from '@/component/works/changes'
import type { ZuoyeRecord } from '@/records/homework'
import { change, req } from '@/service/remote/requests'
import { daysFromNow, getMyDay } from '@/service/values/days'

/** The form holds moments as the wheel does, "2026/12/22 23:55": without the day of the week. */
const momentOf = (text?: string | null) => text?.replace(/ .* /, ' ') ?? ''

/**
 * Reverses momentOf for display: "2026/12/22 23:55" becomes "2026/12/22 周二 23:55".
 */
export const withWeekday = (moment: string) => moment.replace(' ', ` ${getMyDay(moment)} `)

/** A new homework gets a deadline proposed. */
const formOf = ({ zuoye, medias, deadline, reviewStartDate, reviewEndDate }: ZuoyeRecord) => ({
  zuoye: zuoye ?? '',
  medias: [...(medias ?? [])],
  deadline: momentOf(deadline) || `${daysFromNow(6)} 23:55`,
  reviewStart: momentOf(reviewStartDate),
  reviewEnd: momentOf(reviewEndDate),
})
type Form = ReturnType<typeof formOf>

/**
 * Sorting as text is enough, since the moments start with the year and have fixed widths. The
 * earlier one comes first; an empty text sorts before both.
 */
const inOrder = (...moments: string[]) => moments.sort()

const chooseMoment = (title: string, value: string) => chooseOnWheel({ title, value, kind: 'dateTime', minuteStep: 5 })

/** Sets the homework of a class hour. */
export function zuoyeCtrl() {
  const { inputs, finish } = useScreen('zuoye')
  const { classhourId } = inputs
  const record = shallowRef<ZuoyeRecord>()
  async function askForm() {
    record.value = await req('/classhour/getZuoye', { classhourId })
    return formOf(record.value)
  }
  const { form, hasFailed, load, isChanged, follow, remember } = useRecordForm(askForm, {
    together: [['reviewStart', 'reviewEnd']],
    texts: ({ zuoye }) => ({ 作业内容: zuoye }),
  })
  // Waits for the form to be filled, by which time askForm has set the record, and warns about a
  // failed video just once, not at later loads or edits.
  watch(form, () => record.value?.isTranscodingFail && showAlert('视频转码失败，请重新上传！'), { once: true })

  const isChange = ref(false)
  /** The deadline that is proposed for a new homework counts as a change only from the teacher's first edit on. */
  function edit(changed: Partial<Form>) {
    Object.assign(form.value!, changed)
    isChange.value = !record.value!.deadline || isChanged()
  }

  async function showDeadline() {
    const deadline = await chooseMoment('截止时间', form.value!.deadline)
    if (deadline) edit({ deadline })
  }

  async function showReviewStartDate() {
    const { reviewEnd, reviewStart: before } = form.value!
    const reviewStart = await chooseMoment('开始时间', before)
    if (!reviewStart) return
    // Keeps the end from falling before the start: a start of 23 09:00 with an end of 22 09:00
    // makes the end 23 09:00 as well.
    if (reviewEnd) return edit({ reviewStart, reviewEnd: inOrder(reviewStart, reviewEnd)[1] })
    form.value!.reviewStart = reviewStart
    await showReviewEndDate()
  }

  async function showReviewEndDate() {
    const { reviewEnd: before, reviewStart } = form.value!
    // Without an end so far, the wheel opens at the start, the earliest end that makes sense.
    const reviewEnd = await chooseMoment('结束时间', before || reviewStart)
    if (reviewEnd) edit({ reviewEnd, reviewStart: inOrder(reviewStart, reviewEnd)[0] })
  }

  async function editSortMeida() {
    const medias = await ask('dragSortMedias', { medias: form.value!.medias })
    // Compares the content before and after with the text left empty on both sides, so that coming
    // back with the same files is no edit.
    if (medias && contentOf('', medias) !== contentOf('', form.value!.medias)) edit({ medias })
  }

  async function publish() {
    if (!(await follow())) return
    // Copies the form, because the teacher can go on typing while the request runs. The copy is
    // what gets sent and remembered.
    const sent = { ...form.value! }
    const { zuoye, medias, deadline, reviewStart, reviewEnd } = sent
    // Either text or files will do; just a homework with neither is refused.
    if (!zuoye && !medias.length) return showAlert('请先完善课后作业再进行发布!')
    const dateOf = (moment: string) => (moment ? new Date(moment) : '')
    const moments = {
      deadline: new Date(deadline),
      reviewStartDate: dateOf(reviewStart),
      reviewEndDate: dateOf(reviewEnd),
    } as const
    await change('/classhour/setZuoye', { classhourId, zuoye, medias, ...moments })
    remember(sent)
    // With a deadline on the record, the homework is no longer new, and from now on isChanged
    // alone decides whether there are changes.
    record.value!.deadline = deadline
    // What was typed while it was sent isn't published yet.
    isChange.value = isChanged()
    await showAlert('发布成功!')
  }

  useLeaveGuard(() => !isChange.value || mayDropChanges())
  useGoBack(() => (inputs.noticesRemindsType === 1 ? finish('my.homePage') : finish()))

  return {
    record,
    hasFailed,
    load,
    form,
    isChange,
    edit,
    showDeadline,
    showReviewStartDate,
    showReviewEndDate,
    editSortMeida,
    publish,
    goBack: leaveScreen,
  }
}
