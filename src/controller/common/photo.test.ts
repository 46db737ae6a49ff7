/*
 * Drives the photo screen as a user would, from the opener's question to the answer that comes
 * back. The cropper is a stub that reports one shared frame, so a test moves the frame by
 * assigning to it. The last test replaces the upload as well, to see which clip data goes out with
 * the picture.
 */
import { expect, test, vi } from 'vitest'
import * as upload from '@/service/media/upload'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'

// No picture loads here, so the test says where the frame lies.
const frame = vi.hoisted(() => ({ left: 0, top: 0, width: 0, height: 0 }))
// Vitest moves this call above the imports, so `frame` has to be hoisted too for the factory to
// reach it.
vi.mock('vue-advanced-cropper', () => ({
  Cropper: { render: () => null, methods: { getResult: () => ({ coordinates: frame }) } },
  CircleStencil: {},
  RectangleStencil: {},
}))

/**
 * The query marks the small picture: the viewer must show `/1.jpg` without it, while the answer
 * keeps it.
 */
const album = (length: number) => Array.from({ length }, (_, index) => `/${index}.jpg?small`)

test('the album is filled up to nine, and answered on 保存', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const asked = await app.ask('photo', { imgs: album(6) })
  const capture = nextCapture(app.service, 1, 1, 1)
  await app.tap('删除图片')
  await app.tap('添加图片')
  await app.tap('从本地相册选择')
  // Six of nine places are taken, so the album may give 9 - 6 = 3 more.
  expect(capture.mock.lastCall![0]).toMatchObject({ maximumImagesCount: 3, cutWidth: 2, cutHeigth: 1 })
  expect(app.text()).not.toContain('添加图片')

  // Adding has ended the removing mode, so it is switched on again before a picture can be
  // removed.
  await app.tap('删除图片')
  await app.tap('删除第1张图片')
  await app.tap('查看第1张图片')
  expect(document.querySelector('.image-viewer img')!.getAttribute('src')).toBe('/1.jpg')
  await app.back()
  await app.tap('保存')
  expect(asked.answer).toEqual([...album(6).slice(1), ...Array(3).fill(expect.stringContaining('works/'))])
})

test('取消 leaves the opener’s album as it was', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const imgs = album(1)
  const asked = await app.ask('photo', { imgs })
  await app.tap('删除图片')
  await app.tap('删除第1张图片')
  expect(app.text()).not.toContain('删除图片')
  await app.tap('取消')
  expect([asked, imgs]).toEqual([{ hasLeft: true, answer: undefined }, album(1)])
})

test('a picture to crop is uploaded with its frame, once it has loaded, and added', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const uploads = vi
    .spyOn(upload, 'upLoadHandle')
    .mockResolvedValueOnce([{ mediaId: 1, mediaType: 1, url: '/cut.jpg' }])
  const asked = await app.ask('photo', { toCrop: { src: '/a.jpg', width: 800, height: 600 } })
  expect(app.text()).toContain('旋转')
  await app.tap('完成')
  // With a frame of no size, as before the picture has loaded, 完成 sends nothing.
  expect(uploads).not.toHaveBeenCalled()
  Object.assign(frame, { top: 100, width: 800, height: 400 })
  await app.tap('完成')
  const clipData = { y: '100.00', size: '800.00', sizeY: '400.00', width: 800, height: 600, rotate: 0 }
  expect(uploads.mock.lastCall).toMatchObject([['/a.jpg'], { clipData }])
  await app.tap('保存')
  expect(asked.answer).toEqual(['/cut.jpg'])
})
