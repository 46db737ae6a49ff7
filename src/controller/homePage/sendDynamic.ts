/*
 * Stores the post first and shares it afterwards, so that a failed share never undoes or repeats
 * the publishing. Text and media come from the shared post editor, the title is kept here, and the
 * id that the store step yields is the key to the shared page.
 */
import { ref } from 'vue'
import { useScreen } from '@/app/history'
import { shareLink } from '@/component/share/offerShare'
import { publicShare, recordCard } from '@/component/works/shareRecord'
import { publishDynamic } from '@/service/feed/changes'
import { failsAs } from '@/service/remote/failsAs'
import { teacherinfo } from '@/service/session/user'
import { itemTypes } from './feed/itemActions'
import { usePost } from './feed/usePost'

/** Publishes a dynamic in the feed, and shares its page to moments. */
export function sendDynamicCtrl() {
  const { finish } = useScreen('sendDynamic')
  const { post, store, ...editor } = usePost()
  const title = ref('')
  const usualTitle = `每个孩子都是独特的天使，我在${teacherinfo.orgName}，快来看看我们最新动态吧`

  async function publish() {
    const { text: content, medias } = post
    const contentId = await store(() => publishDynamic({ title: title.value, content, medias }))
    // Without an id nothing goes on: the screen stays open with what was written.
    if (!contentId) return
    const shareTitle = title.value || `${usualTitle}!`
    // The screen closes before the share is tried, so a failure there, told in its own words,
    // leaves no form to send again.
    await finish()
    const key = { contentId, type: itemTypes.dynamic, shareTitle }
    const page = await failsAs('动态已发布，但分享失败', publicShare(key))
    shareLink('moments', recordCard(page, { kind: 'dynamic', medias, shareTitle, source: 'published' }))
  }

  return { ...editor, post, title, titleHint: `${usualTitle}！`, publish }
}
