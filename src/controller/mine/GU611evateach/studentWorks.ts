/*
 * Keeps a student's stored record next to the form the teacher edits, and moves data between them.
 * `refresh` is the way in: it fetches the record, lets the shared content follow it and replaces
 * `stored`. `save` runs it first to notice what others did meanwhile, and sharing and the detail
 * run it when the record has no id yet. `load` wraps it for the first showing and handles its
 * errors, while the other methods let errors reach their caller.
 */
import { computed, reactive, ref, shallowRef } from 'vue'
import { whileLoadingScreen } from '@/app/busy'
import { showAlert } from '@/app/prompts'
import { deletedMeanwhile } from '@/component/works/changes'
import { openWork } from '@/component/works/openWork'
import { sharedContent } from '@/component/works/sharedContent'
import { offerRecordShare } from '@/component/works/shareRecord'
import type { Id } from '@/records/id'
import type { REInfo, REStudent } from '@/records/work'
import { tellLoadError } from '@/service/remote/errors'
import { change, Refusal, req } from '@/service/remote/requests'

/** One student's record as it is stored, and the teacher's working copy of it. */
export function studentWorks(classhourId: Id, student: REStudent) {
  const { stuId, type, stuName } = student
  // Shallow, so a change shows just when the whole record is replaced; setting a field in place
  // would update nothing.
  const stored = shallowRef<REInfo>()
  const hasFailed = ref(false)
  const content = sharedContent('点评')
  const { form, isChanged } = content
  // Set before the request starts, so stepping away and back during a fetch does not start a
  // second one.
  let isAsked = false

  /** Unsaved changes stay. */
  async function refresh() {
    const record = await req('/classhourstudent/getREInfo', { classhourId, stuId, type })
    // The service calls the comment `courseRemark` and the shared content calls it `text`. If the
    // request fails, neither the form nor `stored` is touched.
    content.follow({ ...record, text: record.courseRemark })
    stored.value = record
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
      // Lets a retry or the next visit to this student ask again.
      isAsked = false
      hasFailed.value = true
      tellLoadError(error)
    }
  }

  async function save(isDraft: boolean) {
    // Read before `refresh`, which replaces `stored`; the comparison below needs the id as it was
    // before.
    const { contentId } = stored.value!
    await refresh()
    // An id that has vanished means the record was deleted; sending would create it anew. A record
    // that never had an id passes.
    if (contentId && !stored.value!.contentId) throw new Refusal(deletedMeanwhile, '', {})
    if (isDraft && stored.value!.isPush) throw new Refusal('该点评已发布，不能再保存为草稿！', '', {})
    await content.save(({ text: courseRemark, medias, audio }) => {
      const params = { classhourId, stuId, type, courseRemark, medias, audio, isDraft }
      return change('/classhourstudent/setREInfo', params)
    })
    // Reached when the save succeeded. It sets the two flags but no id, so a record saved for the
    // first time still lacks its `contentId`.
    stored.value = { ...stored.value!, isDraft, isPush: !isDraft }
    showAlert(isDraft ? '保存草稿成功!' : '发布成功!')
  }

  /** A record gets its item in the feed when it is first saved. */
  async function feedItem() {
    // Fetches the id that a first save has left out.
    if (!stored.value?.contentId) await refresh()
    const { contentId = '', id = contentId, type: itemType, shareTitle = '' } = stored.value!
    return { contentId, shareTitle, source: { id, type: itemType } }
  }

  async function share() {
    const { contentId, shareTitle, source } = await feedItem()
    // `source` carries the type of the feed item, while the request below takes the student's own
    // `type`.
    const record = { kind: 'works', name: stuName, medias: form.medias, source } as const
    await offerRecordShare({ contentId, type, shareTitle }, record)
  }

  async function enterREInfo() {
    await openWork({ id: (await feedItem()).contentId, type })
    // Brings in what changed in the detail, such as likes.
    await refresh()
  }

  // `reactive` unwraps the refs, so callers read `works.stored` and `works.isChanged` without
  // `.value`.
  return reactive({
    student,
    stored,
    hasFailed,
    form,
    isChanged,
    canPublish: computed(() => isChanged.value || stored.value?.isDraft),
    canShare: computed(() => form.medias.length > 0 && stored.value?.isPush && !isChanged.value),
    hasDetail: computed(() => Boolean(content.stored.value.medias.length || content.stored.value.text)),
    noteUploads: content.noteUploads,
    load,
    refresh,
    save,
    discard: content.discard,
    share,
    enterREInfo,
  })
}

export type StudentWorks = ReturnType<typeof studentWorks>
