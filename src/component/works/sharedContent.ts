import { computed, reactive, shallowRef } from 'vue'
import { seenTexts } from '@/component/text/seenTexts'
import type { MediaItem } from '@/records/mediaItem'
import { Refusal } from '@/service/remote/requests'
import { withEdits } from '@/service/values/withEdits'
import { contentOf } from './changes'
import { useUploads } from './useUploads'

/** What a teacher tells parents. */
interface Content {
  text: string
  medias: MediaItem[]
  audio: MediaItem | null
}

interface StoredContent {
  text?: string | null
  medias?: MediaItem[]
  audio?: MediaItem | '' | null
}

const copyOf = ({ text, medias, audio }: StoredContent): Content => ({
  text: text ?? '',
  medias: [...(medias ?? [])],
  audio: audio || null,
})

const written = ({ text, medias, audio }: Content) => contentOf(text, medias, audio)

/** A teacher's working copy of what colleagues can write too. `title` is what its text is called. */
export function sharedContent(title: string) {
  const form = reactive(copyOf({}))
  const stored = shallowRef(copyOf({}))
  const uploads = useUploads()
  const texts = seenTexts()

  /** Takes over what is stored by now, except where the teacher has changed it. */
  function follow(record: StoredContent) {
    Object.assign(form, withEdits({ opened: stored.value, edited: copyOf(form), stored: copyOf(record) }))
    stored.value = copyOf(record)
    if (form.text === stored.value.text) texts.add(form.text)
  }

  /** To be called when `follow` has just had the stored record. A text that the teacher hasn't seen is shown first. */
  async function save(send: (content: Content) => Promise<unknown>) {
    const unseen = texts.problemOf(title, stored.value.text, form.text)
    if (unseen) throw new Refusal(unseen, '', {})
    const sent = copyOf(form)
    await uploads.save(send(sent), sent.medias, stored.value.medias)
    stored.value = sent
  }

  /** Gives the changes up, with the files that were uploaded for them. */
  function discard() {
    Object.assign(form, copyOf(stored.value))
    uploads.settle(form.medias)
  }

  return {
    form,
    stored,
    isChanged: computed(() => written(form) !== written(stored.value)),
    noteUploads: uploads.add,
    follow,
    save,
    discard,
  }
}
