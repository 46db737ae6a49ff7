/*
 * Mounts the `Media` grid and the picture viewer and uses them by taps and touches: adding,
 * deleting, opening, playing and saving. `openGrid` plays the host, which holds the list and hands
 * each update back to the grid. The album plugin is mocked for the whole file, while spies are
 * restored after each test because some sit on prototypes that all tests share.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import * as album from '@/plugins/album'
import type { MediaItem, MediaType } from '@/records/mediaItem'
import { getLogin } from '@/service/remote/environment'
import { mountPiece } from '../../../test/app/mountPiece'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import Media from './Media.vue'
import { viewPictures } from './viewers'

vi.mock('@/plugins/album')
afterEach(() => vi.restoreAllMocks())

/**
 * Each address differs by its purpose: 'a' gives a.jpg, a-full.jpg and a.mp4, so an expectation
 * tells which one was used.
 */
const item = (mediaId: string, mediaType: MediaType = 1, more: Partial<MediaItem> = {}): MediaItem => ({
  mediaId,
  mediaType,
  url: `${mediaId}.jpg`,
  originUrl: `${mediaId}-full.jpg`,
  mediaUrl: `${mediaId}.mp4`,
  ...more,
})

async function openGrid(medias: MediaItem[], props: object = {}) {
  const list = ref(medias)
  const onUpdate = (changed: MediaItem[]) => {
    list.value = changed
  }
  // The props come last, so a test can replace the update handler, or switch it off with
  // `undefined`.
  const render = () => h(Media, { modelValue: list.value, 'onUpdate:modelValue': onUpdate, ...props })
  const app = await mountPiece({ render }, undefined, 'headmaster')
  // Looked up anew on each call, since an update may change the tiles.
  const tiles = () => [...document.querySelectorAll<HTMLElement>('.media-tile')]
  async function tapTile(index: number) {
    tiles()[index].click()
    await app.settle()
  }
  return {
    ...app,
    list,
    tapTile,
    // The attribute holds the address as it was written, whereas the `src` property would give it
    // resolved to an absolute one.
    pictures: () => tiles().map((tile) => tile.querySelector('img')!.getAttribute('src')),
  }
}

// `type` is 1 for a picture, 0 for a video and 2 for a voice; `place` is the index at which the
// new medium lands. One medium of two is there already, so a picker may take just one more. A
// fresh shot goes to the front, but to the end with `sortable` or `appends`.
test.each([
  { source: '从本地相册选择', type: 1, place: 1, asked: { maximumImagesCount: 1, width: 2000 } },
  { source: '从本地选择视频', type: 0, place: 1, asked: { maximumVideosCount: 1, duration: 300 } },
  { source: '录制语音', type: 2, place: 1, asked: {} },
  { source: '拍摄(照片或视频)', type: 0, place: 0, asked: { duration: 300 } },
  { source: '拍摄(照片或视频)', type: 1, place: 1, asked: {}, sortable: true },
  { source: '拍摄(照片或视频)', type: 1, place: 1, asked: {}, appends: true },
] as const)(
  '$source fills the room that is left, at place $place',
  async ({ source, type, place, asked, ...props }) => {
    const onAdd = vi.fn()
    const app = await openGrid([item('old')], { kinds: 'all', max: 2, duration: 300, onAdd, ...props })
    const capture = nextCapture(app.service, type)
    await app.tap('添加文件')
    await app.tap(source)
    expect(capture.mock.calls[0][0]).toMatchObject(asked)
    // With two media in the list, `1 - place` is the index of the other one, so 'old' has to be
    // still there.
    expect(app.list.value[1 - place].mediaId).toBe('old')
    expect(app.list.value[place].mediaType).toBe(type)
    expect(onAdd).toHaveBeenCalledWith([app.list.value[place]], app.list.value)
    expect(app.text()).not.toContain('添加文件')
  },
)

test('deleting is asked about, and shows only once the host has taken it', async () => {
  const onRemove = vi.fn()
  // Without an update handler the host keeps its list. The grid has to report the removal with the
  // list that would remain, and still show both pictures.
  const app = await openGrid([item('a'), item('b')], { onRemove, 'onUpdate:modelValue': undefined })
  await app.tap('删除')
  await app.tap('取消')
  expect(onRemove).not.toHaveBeenCalled()
  await app.tap('删除')
  await app.tap('确定')
  expect(onRemove).toHaveBeenCalledWith(item('b'), [item('a')])
  expect(app.pictures()).toEqual(['a.jpg', 'b.jpg'])
})

test('a read-only grid opens pictures and videos, but no expired file', async () => {
  const expired = item('gone', 1, { isDisabled: true })
  const app = await openGrid([expired, item('film', 0), item('a'), item('b')], { readonly: true })
  expect(document.querySelector('.remove, .add')).toBeNull()
  expect(app.pictures()[0]).toContain('FileExpired_pic')
  // The picture for an expired file is for display only; written into the item, it would change
  // the host's record.
  expect(expired.url, 'the record is left as it is').toBe('gone.jpg')
  await app.tapTile(0)
  expect(document.querySelector('.image-viewer')).toBeNull()

  await app.tapTile(3)
  // The last tile is 'b'. The viewer counts neither the expired picture nor the film, which leaves
  // 'a' and 'b' and makes this the second of two.
  expect(app.text()).toContain('2 / 2')
  await app.back()
  await app.tapTile(1)
  expect(document.querySelector('video')!.getAttribute('src')).toBe('film.mp4')
  await app.tap('关闭')
  expect(document.querySelector('video, .image-viewer')).toBeNull()
})

test('one voice sounds at a time, and none once its screen is left', async () => {
  // Holds the elements that sound at the moment: the mocked `play` adds one and `pause` takes it
  // out.
  const sounds = new Set<HTMLMediaElement>()
  vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async function (this: HTMLMediaElement) {
    sounds.add(this)
  })
  vi.spyOn(HTMLMediaElement.prototype, 'pause').mockImplementation(function (this: HTMLMediaElement) {
    sounds.delete(this)
  })
  const app = await openGrid([item('a', 2), item('b', 2)])
  const heard = () => [...sounds].map((sound) => sound.getAttribute('src'))
  // The fifth character from the end is the digit before an ending such as `.png`. The
  // expectations below use 1 for a voice at rest, 2 for one that plays and 3 for one that is
  // paused.
  const icons = () => app.pictures().map((picture) => picture!.at(-5))

  await app.tapTile(0)
  await app.tapTile(1)
  expect([heard(), icons()]).toEqual([['b.mp4'], ['1', '2']])
  const [started] = sounds
  await app.tapTile(1)
  expect([heard(), icons()]).toEqual([[], ['1', '3']])
  await app.tapTile(1)
  // The same element has to play again, since a new one would begin at the start.
  expect(sounds.has(started), 'it goes on where it was').toBe(true)
  started.dispatchEvent(new Event('ended'))
  await app.settle()
  expect(icons()).toEqual(['1', '1'])

  // Leaving the screen has to come last, as the grid and its tiles are gone afterwards.
  for (const silence of [() => app.tap('添加图片'), () => app.go('blank')]) {
    await app.tapTile(0)
    expect(heard()).toEqual(['a.mp4'])
    await silence()
    expect(heard()).toEqual([])
  }
})

test('an archived picture is saved only after it has been restored, and always as the original', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const file = { mediaType: 1, fileName: 'a', key: 'a.jpg', isDisabled: false, isArchived: true } as const
  const { id } = app.service.store.medias.add({ ...file, orgId: Number(getLogin.orgId) })
  // The viewer shows `hdpiUrl`, here large.jpg, while saving has to fetch `originUrl`, full.jpg.
  // The `enrollId` has to turn up in the request to restore.
  viewPictures([{ id, originUrl: 'full.jpg', hdpiUrl: 'large.jpg' }], 0, { size: 'hdpiUrl', enrollId: 7 })
  await app.settle()
  const picture = document.querySelector('.image-viewer img')!
  expect(picture.getAttribute('src')).toBe('large.jpg')
  async function holdAndSave() {
    const touches = [{ clientX: 0, clientY: 0 }]
    picture.dispatchEvent(Object.assign(new Event('touchstart', { bubbles: true }), { touches }))
    // Moving the clock on by a second makes the touch a long press without any waiting.
    vi.setSystemTime(Date.now() + 1000)
    picture.dispatchEvent(Object.assign(new Event('touchend', { bubbles: true }), { touches: [] }))
    await app.settle()
    await app.tap('保存图片到本地')
  }

  // The first attempt meets the archived file: it leads to the request to restore and saves
  // nothing. Only the second attempt, after that, reaches the album.
  await holdAndSave()
  await app.tap('确认恢复')
  expect(app.sent('/mediaIsArchive/getMediaIsArchive')).toMatchObject([{ mediaIds: [id], enrollId: 7 }])
  expect(album.savePicture).not.toHaveBeenCalled()
  await holdAndSave()
  expect(album.savePicture).toHaveBeenCalledWith('full.jpg', expect.anything())
  expect(document.querySelector('.image-viewer')).toBeNull()
})
