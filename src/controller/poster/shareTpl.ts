import { onMounted, ref } from 'vue'
import { whileLoading } from '@/app/busy'
import { useScreen } from '@/app/history'
import { useChangesGuard } from '@/component/frame/useUnsavedGuard'
import { viewPictures } from '@/component/media/viewers'
import { publishDynamic } from '@/service/feed/changes'
import { loadPicture } from '@/service/media/cut'
import { sharePoster } from '@/service/media/sharing'
import { tellError } from '@/service/remote/errors'

const scenes = { 微信好友: 0, 朋友圈: 1 }

export function shareTplCtrl() {
  const { shareImg, isSaved } = useScreen('shareTpl').inputs
  const syncZOPH = ref(true)
  const shareText = ref('')
  const isPublished = ref(false)
  useChangesGuard(() => syncZOPH.value && !isPublished.value && shareText.value !== '')
  onMounted(() => whileLoading('海报生成中...', () => loadPicture(shareImg.originUrl!)))

  /** A share that was cancelled in WeChat can be tried again; the poster is published only once. */
  async function publish() {
    if (!syncZOPH.value || isPublished.value) return
    await publishDynamic({ title: shareText.value, content: shareText.value, medias: [shareImg] })
    isPublished.value = true
  }

  function wxShareMenuItem(way: keyof typeof scenes) {
    // Whatever becomes of the publication, the poster can be shared; after a refusal the text stays.
    const ended = publish().then(() => true, tellError)
    sharePoster(scenes[way], 'send-photo-remote', { image: shareImg.hdpiUrl }, async () => (await ended) === true)
  }

  const showImg = () => viewPictures([shareImg], 0, { size: 'hdpiUrl', isNeverArchived: true })
  return { shareImg, isSaved, syncZOPH, shareText, isPublished, wxShareMenuItem, showImg }
}
