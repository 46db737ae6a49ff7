/*
 * Lets the user select pictures from the phone's library, crops them if asked, uploads them and
 * answers with what was stored. The library fills a list chunk by chunk, and the selection holds
 * the same item objects, so membership is a matter of identity. Saving crops first, then reads and
 * sends, then answers; frames are matched to pictures by their place in the selection.
 */
import { computed, onMounted, onScopeDispose, ref, shallowReactive } from 'vue'
import { showLoading, whileLoading } from '@/app/busy'
import { useScreen } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { requestAccess } from '@/plugins/album'
import { type LibraryItem, listChunk, readPhoto } from '@/plugins/photoLibrary'
import type { Frame } from '@/plugins/pictures'
import { type ClipData, upLoadImg } from '@/service/media/upload'
import { remove } from '@/service/values/utilities'

export interface CropQuestion {
  src: string
  /**
   * Width divided by height: 16 / 9 is a wide frame, 1 a square or circle.
   */
  ratio: number
  isRound: boolean
  /** The picture's number from 1, and how many there are. */
  number: number
  total: number
}

export type Crop = Frame & { rotate: number }

/** The phone's pictures, which arrive chunk by chunk. */
function useLibrary() {
  const items = shallowReactive<LibraryItem[]>([])
  const isListed = ref(false)
  // Ends the listing when the screen goes; it is looked at before each chunk, so one under way is
  // still added.
  let isOpen = true
  onScopeDispose(() => {
    isOpen = false
  })

  async function list(itemsInChunk: number) {
    for (let offset = 0; isOpen; offset += itemsInChunk) {
      const chunk = await listChunk(offset, itemsInChunk)
      items.push(...chunk.items)
      if (chunk.isLastChunk) return
    }
  }

  async function listOncePermitted(error: Error) {
    // Any other error ends the attempt here, and the screen goes on with what has been listed.
    if (!error.message.startsWith('Permission')) return
    await requestAccess()
    await list(30)
  }

  onMounted(async () => {
    // Where the library can't be read, the empty grid says what to do.
    await list(100)
      .catch(listOncePermitted)
      .catch(() => {})
    // Set after a failure too, or `rows` would stay undefined and the screen would go on waiting.
    isListed.value = true
  })
  return { items, isListed }
}

export function photoSelectCtrl(crop: (question: CropQuestion) => Promise<Crop | undefined>) {
  const { inputs, answer } = useScreen('photoSelect')
  const { limitNum = 1, isClip, formUrl = '' } = inputs
  const { items, isListed } = useLibrary()
  const selImgs = shallowReactive<LibraryItem[]>([])
  const isFull = computed(() => selImgs.length >= limitNum)

  const rows = computed(() => {
    // Undefined means that nothing has come yet, an empty array that the listing ended without
    // pictures.
    if (!items.length && !isListed.value) return undefined
    // Seven pictures make ceil(7 / 3) = 3 rows, the last with one.
    return Array.from({ length: Math.ceil(items.length / 3) }, (_, row) => items.slice(row * 3, row * 3 + 3))
  })

  async function selImg(item: LibraryItem) {
    // Deselecting is tried before the limit, so a full selection can still be changed.
    if (selImgs.includes(item)) remove(selImgs, item)
    else if (isFull.value) await showAlert(`你最多只能选择${limitNum}张照片`)
    else selImgs.push(item)
  }

  /** A frame for each selected picture; nothing when the user gives up. */
  async function cropAll(): Promise<ClipData[] | undefined> {
    const isResize = formUrl === 'photo'
    // Of the frames, "photo" gets a 16:9 rectangle, the two other names a square, and any other
    // value, the empty default included, a circle.
    const isRound = !['photo', 'orginfoinput', 'organizationinfo'].includes(formUrl)
    const clips: ClipData[] = []
    for (const { photoURL: src, width, height } of selImgs) {
      const frame = await crop({
        src,
        ratio: isResize ? 16 / 9 : 1,
        isRound,
        number: clips.length + 1,
        total: selImgs.length,
      })
      // Giving up on one picture drops the frames made so far, and `save` then uploads nothing.
      if (!frame) return
      const [x, y, size, sizeY] = [frame.left, frame.top, frame.width, frame.height].map((side) => side.toFixed(2))
      clips.push({ x, y, size, sizeY, scale: '1', rotate: frame.rotate, width, height, isResize })
    }
    return clips
  }

  /** The pictures are read one after the other, and each is sent as soon as it has been read. */
  async function upload(clips: ClipData[]) {
    // Counts failed uploads as well, so the progress text reaches the number of selected pictures.
    let finished = 0
    async function send(photo: string | undefined, clipData?: ClipData) {
      const stored = await upLoadImg(photo, { clipData, hideLoading: true }).catch(() => undefined)
      showLoading(`上传中(${++finished})...`)
      return stored ?? []
    }
    const outImgs = await whileLoading('上传中(0)...', async () => {
      const uploads = []
      for (const [index, item] of selImgs.entries()) {
        // Reading is awaited but sending is not, so uploads overlap. A picture that can't be read
        // is still sent on as undefined, which keeps the count complete. Without cropping, `clips`
        // is empty and the frame undefined.
        uploads.push(send(await readPhoto(item).catch(() => undefined), clips[index]))
      }
      // The results keep the order of selection, whichever upload ends first, and `flat` drops the
      // failed ones: [[], [], e] becomes [e].
      return (await Promise.all(uploads)).flat()
    })
    if (outImgs.length < selImgs.length) shortToast(`有${selImgs.length - outImgs.length}图片上传失败！`)
    return outImgs
  }

  async function save() {
    const clips = isClip ? await cropAll() : []
    if (clips && selImgs.length) await answer(await upload(clips))
  }

  /** With nothing selected, the preview sends the picture on show. */
  async function bigSave(shown: LibraryItem) {
    // A refused selection leaves the list empty, and `save` then does nothing.
    if (!selImgs.length) await selImg(shown)
    await save()
  }

  return {
    items,
    rows,
    selImgs,
    isFull,
    confirmText: computed(() => (selImgs.length ? `确认(${selImgs.length})` : '确认')),
    selImg,
    drop: (item: LibraryItem) => remove(items, item),
    save,
    bigSave,
  }
}
