/*
 * Works on a copy of the opener's album, up to nine pictures, and hands the result back on saving.
 * Pictures come from the camera or album, or on mounting from one the opener wants cropped, and
 * each is kept as a URL. A tap on a picture removes it or opens the viewer, depending on a
 * removing mode that ends with one removal or addition.
 */
import { computed, onMounted, reactive, ref } from 'vue'
import { useScreen } from '@/app/history'
import { takeOut } from '@/app/overlays'
import { cameraOrAlbum } from '@/component/media/pickPhoto'
import { viewPictures } from '@/component/media/viewers'
import { selPhoto, shotPhoto } from '@/service/media/media'
import { upLoadHandle } from '@/service/media/upload'
import type { Crop, CropQuestion } from './photoSelect'

const most = 9
const wide = { cutType: 1, cutWidth: 2, cutHeigth: 1 } as const

/** Puts a small album together for the screen that asked; the pictures are uploaded as they are added. */
export function photoCtrl(crop: (question: CropQuestion) => Promise<Crop | undefined>) {
  const { inputs, answer } = useScreen('photo')
  const imgs = reactive([...(inputs.imgs ?? [])])
  const isRemoving = ref(false)
  const room = computed(() => most - imgs.length)

  async function add() {
    const picked = await cameraOrAlbum('添加图片', {
      camera: () => shotPhoto(wide),
      album: () => selPhoto({ ...wide, maximumImagesCount: room.value, width: 1920, height: 1080 }),
    })
    if (!picked) return
    imgs.push(...picked.photos.map(({ url }) => url))
    isRemoving.value = false
  }

  onMounted(async () => {
    // A full album has no place for the result, so the user isn't asked to crop.
    if (!inputs.toCrop || room.value < 1) return
    const { src, width, height } = inputs.toCrop
    const frame = await crop({ src, ratio: wide.cutWidth / wide.cutHeigth, isRound: false, number: 1, total: 1 })
    if (!frame) return
    // The frame travels as texts with two decimals, 100 as "100.00"; `width` and `height` below
    // are those of the whole picture.
    const [x, y, size, sizeY] = [frame.left, frame.top, frame.width, frame.height].map((side) => side.toFixed(2))
    const clipData = { x, y, size, sizeY, scale: '1', rotate: frame.rotate, width, height } as const
    const [{ url }] = await upLoadHandle([src], { clipData })
    imgs.push(url)
  })

  async function choose(index: number) {
    if (isRemoving.value) {
      takeOut(imgs, index)
      isRemoving.value = false
    } else {
      // Cutting at the question mark turns `/1.jpg?small` into `/1.jpg`, which the viewer shows.
      const originals = imgs.map((url) => ({ originUrl: url.split('?')[0] }))
      await viewPictures(originals, index, { isNeverArchived: true })
    }
  }

  return { imgs, room, isRemoving, add, choose, save: () => answer([...imgs]) }
}
