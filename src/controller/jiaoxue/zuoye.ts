import { reactive, ref, watch } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { ask, useGoBack, useLeaveGuard, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import { contentOf, mayDropChanges } from '@/component/works/changes'
import type { ZuoyeRecord } from '@/records/homework'
import { announce } from '@/service/remote/announcements'
import { change, req } from '@/service/remote/requests'
import { daysFromNow, getMyDay } from '@/service/values/days'

/** The form holds moments as the wheel does, "2026/12/22 23:55": without the day of the week. */
const momentOf = (text?: string | null) => text?.replace(/ .* /, ' ') ?? ''

export const withWeekday = (moment: string) => moment.replace(' ', ` ${getMyDay(moment)} `)

const formOf = ({ zuoye, medias, deadline, reviewStartDate, reviewEndDate }: Partial<ZuoyeRecord> = {}) => ({
  zuoye: zuoye ?? '',
  medias: [...(medias ?? [])],
  deadline: momentOf(deadline),
  reviewStart: momentOf(reviewStartDate),
  reviewEnd: momentOf(reviewEndDate),
})

const written = ({ zuoye, medias, deadline, reviewStart, reviewEnd }: ReturnType<typeof formOf>) =>
  [contentOf(zuoye, medias), deadline, reviewStart, reviewEnd].join()

const inOrder = (...moments: string[]) => moments.sort()

const chooseMoment = (title: string, value: string) => chooseOnWheel({ title, value, kind: 'dateTime', minuteStep: 5 })

/** Sets the homework of a class hour. */
export function zuoyeCtrl() {
  const { inputs, finish } = useScreen('zuoye')
  const { classhourId } = inputs
  const form = reactive(formOf())
  const isChange = ref(false)
  let published = written(form)

  const {
    value: record,
    hasFailed,
    load,
  } = useLoaded(() => req('/classhour/getZuoye', { classhourId }), { fillsForm: true })

  watch(record, (loaded) => {
    Object.assign(form, formOf(loaded))
    published = written(form)
    form.deadline ||= `${daysFromNow(6)} 23:55`
    if (loaded?.isTranscodingFail) showAlert('视频转码失败，请重新上传！')
  })

  /** The deadline that is proposed for a new homework counts as a change only from the teacher's first edit on. */
  function edit(changed: Partial<typeof form>) {
    Object.assign(form, changed)
    isChange.value = written(form) !== published
  }

  async function showDeadline() {
    const deadline = await chooseMoment('截止时间', form.deadline)
    if (deadline) edit({ deadline })
  }

  async function showReviewStartDate() {
    const reviewStart = await chooseMoment('开始时间', form.reviewStart)
    if (!reviewStart) return
    if (form.reviewEnd) return edit({ reviewStart, reviewEnd: inOrder(reviewStart, form.reviewEnd)[1] })
    form.reviewStart = reviewStart
    await showReviewEndDate()
  }

  async function showReviewEndDate() {
    const reviewEnd = await chooseMoment('结束时间', form.reviewEnd || form.reviewStart)
    if (reviewEnd) edit({ reviewEnd, reviewStart: inOrder(form.reviewStart, reviewEnd)[0] })
  }

  async function editSortMeida() {
    const medias = await ask('dragSortMedias', { medias: form.medias })
    if (medias && contentOf('', medias) !== contentOf('', form.medias)) edit({ medias })
  }

  async function publish() {
    const { zuoye, medias, deadline, reviewStart, reviewEnd } = form
    if (!zuoye && !medias.length) return showAlert('请先完善课后作业再进行发布!')
    const sent = written(form)
    const dateOf = (moment: string) => (moment ? new Date(moment) : '')
    const moments = {
      deadline: new Date(deadline),
      reviewStartDate: dateOf(reviewStart),
      reviewEndDate: dateOf(reviewEnd),
    } as const
    await change('/classhour/setZuoye', { classhourId, zuoye, medias, ...moments }, { confirmedBy: 'truthyReply' })
    published = sent
    isChange.value = written(form) !== published
    announce('classHours')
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
