/*
 * Runs a chat in which a tapped question or typed words become bubbles, looked up in a file that
 * is loaded once the screen needs it. Links inside an answer pass a check of the user's posts,
 * then open a screen at once or first show a picture whose button leads on. The bubbles, the typed
 * words and the shown picture are cleared on entry.
 */
import { computed, onActivated, ref, shallowRef } from 'vue'
import { useOverlay } from '@/app/overlays'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { MediaItem } from '@/records/mediaItem'
import { type FaqEntry, readFaq } from '@/service/reference/faq'
import { getLogin } from '@/service/remote/environment'
import { change, Failure } from '@/service/remote/requests'
import { listOf, mediasOf, type Paragraph, paragraphsOf } from './customerService/answers'
import { holdsOneOf, links } from './customerService/links'

type Bubble =
  { kind: 'own'; text: string } | { kind: 'answer'; paragraphs: Paragraph[]; medias: MediaItem[] } | { kind: 'noMatch' }

/** The FAQ assistant: a chat that answers from a file of questions and keywords. Each entry starts it anew. */
export function customerServiceCtrl() {
  const {
    value: faq,
    hasFailed,
    load: init,
  } = useLoaded(async () => {
    const file = await readFaq()
    // An absent file counts as a failed load, so a loaded value can be relied on by the lookup.
    if (!file) throw new Failure()
    return file
  })
  /** What follows the list of questions. */
  const bubbles = shallowRef<Bubble[]>([])
  const words = ref('')
  const post = (...added: Bubble[]) => {
    // A new array is assigned because a shallow ref doesn't notice a push into the old one.
    bubbles.value = [...bubbles.value, ...added]
  }

  /** The kind of link whose picture is shown. */
  const guide = ref('')
  const closeGuide = () => {
    guide.value = ''
  }
  // The picture counts as open while a kind is set. Whatever is written to it closes it, since the
  // setter ignores the value.
  useOverlay(computed({ get: () => guide.value !== '', set: closeGuide }))

  onActivated(() => {
    bubbles.value = []
    words.value = ''
    closeGuide()
  })

  const showQuestion = (question: FaqEntry) =>
    post({ kind: 'answer', paragraphs: paragraphsOf(question), medias: mediasOf(question) })

  // Compares whole keywords: with "a|b" as keywords, "a" finds the entry and "ab" doesn't. Several
  // entries may match, and each gives its own bubble. The file must be loaded before this is
  // called.
  function findans(text: string): Bubble[] {
    const found = faq.value!.ansresult.filter(({ keyWords }) => listOf(keyWords).includes(text))
    if (!found.length) return [{ kind: 'noMatch' }]
    return found.map((answer) => ({ kind: 'answer', paragraphs: paragraphsOf(answer), medias: [] }))
  }

  function sendwords() {
    const content = words.value.trim()
    post({ kind: 'own', text: content }, ...findans(content))
    words.value = ''
    // The answer doesn't depend on it, so the teacher isn't told if it fails.
    const options = { quiet: true } as const
    // Not awaited, so the answer stands before the service has replied. The empty catch keeps a
    // failure from becoming an unhandled rejection.
    change('/homepage/saveCustomerType', { content, orgId: getLogin.orgId }, options).catch(() => {})
  }

  // The post is checked before the picture is shown, so nobody sees a guide to a screen they may
  // not open. A kind that isn't in the table does nothing.
  async function docustomeguide({ linkType, grant }: Paragraph) {
    if (!holdsOneOf(grant)) return showAlert('您没有相关权限，请联系管理老师开通权限后再进行操作！')
    if (links[linkType]?.hasGuide) guide.value = linkType
    else await links[linkType]?.open()
  }

  async function guidejump() {
    // Read before closing, which empties the kind that this lookup needs.
    const link = links[guide.value]
    closeGuide()
    await link?.open()
  }

  return { faq, hasFailed, init, bubbles, words, guide, closeGuide, showQuestion, sendwords, docustomeguide, guidejump }
}
