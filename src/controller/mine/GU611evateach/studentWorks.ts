import { computed, reactive, ref, shallowRef } from 'vue'
import { whileLoadingScreen } from '@/app/busy'
import { showAlert } from '@/app/prompts'
import { contentOf, deletedMeanwhile } from '@/component/works/changes'
import { openWork } from '@/component/works/openWork'
import { offerRecordShare } from '@/component/works/shareRecord'
import { useUploads } from '@/component/works/useUploads'
import type { Id } from '@/records/id'
import type { REInfo, REStudent } from '@/records/work'
import { announce } from '@/service/remote/announcements'
import { tellLoadError } from '@/service/remote/errors'
import { change, Refusal, req } from '@/service/remote/requests'
import { withEdits } from '@/service/values/withEdits'

/** What the teacher edits of a record. */
const formOf = ({ courseRemark, medias, audio }: Partial<REInfo> = {}) => ({
  courseRemark: courseRemark ?? '',
  medias: [...(medias ?? [])],
  audio: audio || null,
})

const written = ({ courseRemark, medias, audio }: ReturnType<typeof formOf>) => contentOf(courseRemark, medias, audio)

/** One student's record as it is stored, and the teacher's working copy of it. */
export function studentWorks(classhourId: Id, student: REStudent) {
  const { stuId, type, stuName } = student
  const stored = shallowRef<REInfo>()
  const hasFailed = ref(false)
  const form = reactive(formOf())
  const uploads = useUploads()
  let isAsked = false

  const isChanged = computed(() => written(form) !== written(formOf(stored.value)))

  /** Unsaved changes stay. */
  async function refresh() {
    const record = await req('/classhourstudent/getREInfo', { classhourId, stuId, type })
    const versions = { opened: formOf(stored.value), edited: formOf(form), stored: formOf(record) }
    Object.assign(form, withEdits(versions))
    stored.value = record
    uploads.add(record.medias)
  }

  /** Fetches the record, once. */
  async function load() {
    if (isAsked) return
    isAsked = true
    hasFailed.value = false
    try {
      await whileLoadingScreen(refresh())
      if (stored.value?.isTranscodingFail) showAlert('视频转码失败，请重新上传！')
    } catch (error) {
      isAsked = false
      hasFailed.value = true
      tellLoadError(error)
    }
  }

  async function save(isDraft: boolean) {
    const { contentId } = stored.value!
    await refresh()
    if (contentId && !stored.value!.contentId) throw new Refusal(deletedMeanwhile, '', {})
    if (isDraft && stored.value!.isPush) throw new Refusal('该点评已由其他老师发布，不能再保存为草稿！', '', {})
    const sent = formOf(form)
    const params = { classhourId, stuId, type, ...sent, isDraft }
    await uploads.save(change('/classhourstudent/setREInfo', params, { confirmedBy: 'truthyReply' }), sent.medias)
    stored.value = { ...stored.value!, ...sent, isDraft, isPush: !isDraft }
    announce('classHours')
    showAlert(isDraft ? '保存草稿成功!' : '发布成功!')
  }

  /** Gives the unsaved changes up, with the files that were uploaded for them. */
  function discard() {
    Object.assign(form, formOf(stored.value))
    uploads.settle(form.medias)
  }

  /** A record gets its item in the feed when it is first saved. */
  async function feedItem() {
    if (!stored.value?.contentId) await refresh()
    const { contentId = '', id = contentId, type: itemType, shareTitle = '' } = stored.value!
    return { contentId, shareTitle, source: { id, type: itemType } }
  }

  async function share() {
    const { contentId, shareTitle, source } = await feedItem()
    const record = { kind: 'works', name: stuName, medias: form.medias, source } as const
    await offerRecordShare({ contentId, type, shareTitle }, record)
  }

  async function enterREInfo() {
    await openWork({ id: (await feedItem()).contentId, type })
    await refresh()
  }

  return reactive({
    student,
    stored,
    hasFailed,
    form,
    isChanged,
    canPublish: computed(() => isChanged.value || stored.value?.isDraft),
    canShare: computed(() => form.medias.length > 0 && stored.value?.isPush && !isChanged.value),
    hasDetail: computed(() => Boolean(stored.value?.medias?.length || stored.value?.courseRemark)),
    noteUploads: uploads.add,
    load,
    refresh,
    save,
    discard,
    share,
    enterREInfo,
  })
}

export type StudentWorks = ReturnType<typeof studentWorks>
