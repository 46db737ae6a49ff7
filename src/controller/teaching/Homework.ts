import { computed, reactive, ref, watch } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { useGoBack, useLeaveGuard, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { stopVoice } from '@/component/media/voicePlayer'
import { contentOf, deletedMeanwhile, mayDropChanges } from '@/component/works/changes'
import { openWork } from '@/component/works/openWork'
import { offerRecordShare } from '@/component/works/shareRecord'
import { useUploads } from '@/component/works/useUploads'
import type { ClassMessageInfo } from '@/records/homework'
import { announce } from '@/service/remote/announcements'
import { change, req } from '@/service/remote/requests'
import { getMyDay } from '@/service/values/days'
import { withEdits } from '@/service/values/withEdits'

const classMessageType = 2

const formOf = ({ homework, medias, audio }: Partial<ClassMessageInfo> = {}) => ({
  homework: homework ?? '',
  medias: [...(medias ?? [])],
  audio: audio || null,
})
const written = ({ homework, medias, audio }: ReturnType<typeof formOf>) => contentOf(homework, medias, audio)

/** The message of a class hour to all its parents. */
export function HomeworkCtrl() {
  const { inputs, finish } = useScreen('homework')
  const { classhourId, className, classDate, timeDuration } = inputs
  const form = reactive(formOf())
  const uploads = useUploads()

  const ask = () => req('/classhour/getHomeworkInfo', { classhourId })
  const { value: stored, hasFailed, load } = useLoaded(ask)

  // Unpublished changes stay when the message is loaded again.
  watch(
    stored,
    (message, before) => {
      const versions = { opened: formOf(before), edited: formOf(form), stored: formOf(message) }
      Object.assign(form, withEdits(versions))
      uploads.add(message?.medias ?? [])
    },
    { flush: 'sync' },
  )

  const isChanged = computed(() => written(form) !== written(formOf(stored.value)))
  /** Any order that comes from the sorter can be published. */
  const isSorted = ref(false)
  const push = computed(() => isChanged.value || isSorted.value)

  async function publish() {
    const { contentId } = stored.value!
    stored.value = await ask()
    if (contentId && !stored.value.contentId) return showAlert(deletedMeanwhile)
    const sent = formOf(form)
    const request = change('/classhour/setHomework', { classhourId, ...sent }, { confirmedBy: 'truthyReply' })
    await uploads.save(request, sent.medias)
    stored.value = { ...stored.value!, ...sent }
    isSorted.value = false
    stopVoice()
    announce('classHours')
    showAlert('发布成功!')
    await load()
  }

  useLeaveGuard(() => !isChanged.value || mayDropChanges())
  useGoBack(() => {
    uploads.settle(stored.value?.medias ?? [])
    return finish()
  })

  function wxShare() {
    const { contentId = '', id = contentId, type = classMessageType, shareTitle = '' } = stored.value!
    const record = { kind: 'classMessage', medias: form.medias, source: { id, type } } as const
    return offerRecordShare({ contentId, type: classMessageType, shareTitle }, record)
  }

  async function enterhomeInfo() {
    await openWork({ id: stored.value!.contentId!, type: classMessageType })
    await load()
  }

  return {
    classhourId,
    className,
    time: `${classDate} ${getMyDay(classDate)} ${timeDuration}`,
    stored,
    hasFailed,
    load,
    form,
    isSorted,
    push,
    canShare: computed(() => form.medias.length > 0 && stored.value?.isPush && !push.value),
    hasDetail: computed(() =>
      Boolean(stored.value?.contentId && (stored.value.homework || stored.value.medias.length)),
    ),
    noteUploads: uploads.add,
    publish,
    goBack: leaveScreen,
    wxShare,
    enterhomeInfo,
  }
}
