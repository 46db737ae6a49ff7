import { computed, reactive, ref } from 'vue'
import { useScreen } from '@/app/history'
import { viewPictures } from '@/component/media/viewers'
import { chooseOption } from '@/component/sheets/chooseOption'
import { selPhoto, shotPhoto } from '@/service/media/media'

const most = 9
const wide = { cutType: 1, cutWidth: 2, cutHeigth: 1 } as const

/** Puts a small album together for the screen that asked; the pictures are uploaded as they are added. */
export function photoCtrl() {
  const { inputs, answer } = useScreen('photo')
  const imgs = reactive([...(inputs.imgs ?? [])])
  const isRemoving = ref(false)
  const room = computed(() => most - imgs.length)

  async function add() {
    const source = await chooseOption('添加图片', ['拍照', '从本地相册选择'])
    if (!source) return
    const added =
      source === '拍照'
        ? await shotPhoto(wide)
        : await selPhoto({ ...wide, maximumImagesCount: room.value, width: 1920, height: 1080 })
    imgs.push(...[added ?? []].flat().map(({ url }) => url))
  }

  async function choose(index: number) {
    if (isRemoving.value) {
      imgs.splice(index, 1)
      isRemoving.value = false
    } else {
      const originals = imgs.map((url) => ({ originUrl: url.split('?')[0] }))
      await viewPictures(originals, index, { isNeverArchived: true })
    }
  }

  return { imgs, room, isRemoving, add, choose, save: () => answer([...imgs]) }
}
