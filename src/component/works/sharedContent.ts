import { computed, reactive, shallowRef } from 'vue'
import { unseenText } from '@/component/text/unseenText'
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
  /** The last stored text that the teacher has had before him. */
  let seen = ''

  /** Takes over what is stored by now, except where the teacher has changed it. */
  function follow(record: StoredContent) {
    Object.assign(form, withEdits({ opened: stored.value, edited: copyOf(form), stored: copyOf(record) }))
    stored.value = copyOf(record)
    if (form.text === stored.value.text) seen = form.text
    uploads.add(stored.value.medias)
  }

  /** To be called when `follow` has just had the stored record. A text that the teacher hasn't seen is shown first. */
  async function save(send: (content: Content) => Promise<unknown>) {
    const { text } = stored.value
    const unseen = unseenText(title, { seen, stored: text, typed: form.text })
    seen = text
    if (unseen) throw new Refusal(unseen, '', {})
    const sent = copyOf(form)
    await uploads.save(send(sent), sent.medias)
    stored.value = sent
    seen = sent.text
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
