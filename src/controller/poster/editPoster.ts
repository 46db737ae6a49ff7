/*
 * Holds the state and actions for editing one poster. The template's number picks a design, whose
 * starting content becomes reactive so that changes to text and picture show at once. Pictures
 * cropped automatically or by hand both pass through one function that waits for them to load.
 * Saving draws the poster's element, uploads the result, puts it in the album and hands both
 * outcomes to the share screen.
 */
import { onMounted, reactive, ref } from 'vue'
import { whileLoading } from '@/app/busy'
import { useScreen } from '@/app/history'
import { showOver } from '@/app/overlays'
import { editText } from '@/component/sheets/editText'
import type { Frame } from '@/plugins/pictures'
import type { MediaItem } from '@/records/mediaItem'
import { saveImage } from '@/service/media/album'
import { centreFrame, cutAddress, imgTailor, loadPicture } from '@/service/media/cut'
import { drawElement } from '@/service/media/drawing'
import { selPhoto } from '@/service/media/media'
import { upLoadBlobHandle } from '@/service/media/upload'
import { designs } from './designs'
import { sheet } from './designs/layers'
import { posterContent, usePosterCode } from './posterContent'

/** In a narrower one the code can't be read once it is shared. */
const narrowestPoster = 1080
const widestPoster = 3000
const greatestZoom = 3

export function editPosterCtrl() {
  const { inputs, finish, replace } = useScreen('editPoster1')
  const { tplType, wxShareType, posterMedias = [] } = inputs
  const design = designs[tplType]
  const [cutWidth, cutHeigth] = design.ratio ?? design.box
  const poster = reactive(posterContent(design))
  const { qrcode, isKnown } = usePosterCode()
  const isStripOpen = ref(false)

  /** The poster keeps its picture until the next one has loaded. */
  async function show(address: string) {
    await loadPicture(address)
    poster.img = address
  }

  const posterTailor = (source: string) =>
    whileLoading('图片加载中...', async () => show(await imgTailor(source, ...design.box)))
  onMounted(() => posterTailor(poster.img))

  async function changeText() {
    const text = await editText({
      title: '海报文字',
      heading: '修改文本',
      buttons: ['取 消', '确 定'],
      kind: 'textarea',
      max: 40,
      cutsOnTyping: true,
      value: poster.showtext,
    })
    // Only null or undefined keeps the old text; an empty string counts as a new one.
    poster.showtext = text ?? poster.showtext
  }

  // For the type 'list' this just opens the strip, and selectImg does the rest. Otherwise the
  // picked photo is cropped automatically.
  async function changePicture() {
    isStripOpen.value = wxShareType === 'list'
    if (isStripOpen.value) return
    const picked = await selPhoto({ maximumImagesCount: 1, width: 2000, height: 2000, cutType: 1, cutWidth, cutHeigth })
    if (picked) await posterTailor(picked[0].originUrl!)
  }

  async function selectImg({ originUrl: src = '' }: MediaItem) {
    const [size, cropper] = await whileLoading('图片加载中...', () =>
      Promise.all([loadPicture(src), import('@/plugins/PictureCropper.vue')]),
    )
    const widest = centreFrame(size, { width: cutWidth, height: cutHeigth }).width
    // The smallest frame is a third of the photo's width or the window's width, whichever is
    // greater, but capped at `widest`. With a photo 3000 wide, a window of 400 and `widest` at
    // 2250, it is 1000.
    const frame = await showOver<Frame>(cropper.default, {
      src,
      ratio: cutWidth / cutHeigth,
      minWidth: Math.min(widest, Math.max(size.width / greatestZoom, window.innerWidth)),
      title: '选择海报区域',
      confirmText: '确认',
    })
    // Without a frame the poster stays unchanged and the strip open.
    if (!frame) return
    await whileLoading('图片裁剪中...', () => show(cutAddress(src, frame)))
    isStripOpen.value = false
  }

  /** As wide as its picture, within limits. */
  async function render(root: HTMLElement): Promise<Blob> {
    const [picture] = await Promise.all([loadPicture(poster.img), isKnown])
    // A picture 900 wide is raised to 1080, so the 700 wide sheet is drawn at a scale of about
    // 1.54.
    const width = Math.min(Math.max(picture.width, narrowestPoster), widestPoster)
    return drawElement(root, { ...sheet, scale: width / sheet.width })
  }

  async function save(root: HTMLElement) {
    const [shareImg] = await whileLoading('正在截取图片...', async () => upLoadBlobHandle(await render(root)))
    const isSaved = await whileLoading('正在保存...', () => saveImage(shareImg.originUrl!))
    await replace('shareTpl', { shareImg, isSaved })
  }

  return {
    design,
    poster,
    qrcode,
    posterMedias,
    isStripOpen,
    changeText,
    changePicture,
    selectImg,
    save,
    goback: () => finish('poster'),
  }
}
