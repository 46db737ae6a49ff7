import { onMounted, ref } from 'vue'
import { whileLoading } from '@/app/busy'
import { useScreen } from '@/app/history'
import { viewPictures } from '@/component/media/viewers'
import { publishDynamic } from '@/service/feed/changes'
import { loadPicture } from '@/service/media/cut'
import { sharePoster } from '@/service/media/sharing'

const scenes = { 微信好友: 0, 朋友圈: 1 }

export function shareTplCtrl() {
  const { shareImg, isSaved } = useScreen('shareTpl').inputs
  const syncZOPH = ref(true)
  const shareText = ref('')
  const isPublished = ref(false)
  onMounted(() => whileLoading('海报生成中...', () => loadPicture(shareImg.originUrl!)))

  /** A share that was cancelled in WeChat can be tried again; the poster is published only once. */
  async function wxShareMenuItem(way: keyof typeof scenes) {
    if (syncZOPH.value && !isPublished.value) {
      await publishDynamic({ title: shareText.value, content: shareText.value, medias: [shareImg] })
      isPublished.value = true
    }
    sharePoster(scenes[way], 'send-photo-remote', { image: shareImg.hdpiUrl })
  }

  const showImg = () => viewPictures([shareImg], 0, { size: 'hdpiUrl', isNeverArchived: true })
  return { shareImg, isSaved, syncZOPH, shareText, isPublished, wxShareMenuItem, showImg }
}
