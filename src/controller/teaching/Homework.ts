/*
 * Lets a teacher write, publish and share the one message of a class hour. The stored message
 * comes from the service through `useLoaded`, while `sharedContent` holds the edited copy; a
 * watcher passes each newly loaded message on to that copy. Publishing reads the message again,
 * saves the copy and reloads, and only then do sharing and details match what was stored.
 */
import { computed, ref, watch } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { useGoBack, useLeaveGuard, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { stopVoice } from '@/component/media/voicePlayer'
import { deletedMeanwhile, mayDropChanges } from '@/component/works/changes'
import { openWork } from '@/component/works/openWork'
import { sharedContent } from '@/component/works/sharedContent'
import { offerRecordShare } from '@/component/works/shareRecord'
import { fullLessonTime } from '@/service/classes/lessonTime'
import { change, req } from '@/service/remote/requests'

const classMessageType = 2

/** The message of a class hour to all its parents. */
export function HomeworkCtrl() {
  const { inputs, finish } = useScreen('homework')
  const { classhourId, className, classDate, timeDuration } = inputs
  const content = sharedContent('群发内容')
  const { form, isChanged } = content

  const ask = () => req('/classhour/getHomeworkInfo', { classhourId })
  const { value: stored, hasFailed, load } = useLoaded(ask)

  // Unpublished changes stay when the message is loaded again.
  watch(stored, (message) => content.follow({ ...message, text: message?.homework }), { flush: 'sync' })

  /** Any order that comes from the sorter can be published. */
  const isSorted = ref(false)
  // A new order counts separately from `isChanged`, so sorting alone is enough to offer
  // publishing.
  const push = computed(() => isChanged.value || isSorted.value)

  async function publish() {
    const { contentId } = stored.value!
    // The fresh answer reaches the form at once through the synchronous watcher, before anything
    // is saved. If there was a `contentId` and now there is none, saving would bring a deleted
    // message back, so it stops here.
    stored.value = await ask()
    if (contentId && !stored.value.contentId) return showAlert(deletedMeanwhile)
    await content.save(({ text: homework, medias, audio }) => {
      const params = { classhourId, homework, medias, audio }
      return change('/classhour/setHomework', params)
    })
    isSorted.value = false
    stopVoice()
    showAlert('发布成功!')
    await load()
  }

  useLeaveGuard(() => !isChanged.value || mayDropChanges())
  useGoBack(() => {
    content.discard()
    return finish()
  })

  function wxShare() {
    // The defaults apply when a field is undefined: without its own `id` the record is shared
    // under `contentId`.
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
    time: fullLessonTime(classDate, timeDuration),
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
    noteUploads: content.noteUploads,
    publish,
    goBack: leaveScreen,
    wxShare,
    enterhomeInfo,
  }
}
