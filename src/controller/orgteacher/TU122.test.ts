/*
 * Follows a teacher's public profile to the album and the editor, and tries the two picture
 * screens by themselves. The first test sets the album in the store before the profile is opened
 * and then walks to the full-size picture and back. The others check how many pictures the album
 * shows and what becomes of a picked file, with picker and upload replaced by prepared replies.
 */
import { expect, test, vi } from 'vitest'
import { imagePicker } from '@/plugins/imagePicker'
import * as upload from '@/service/media/upload'
import { openApp } from '../../../test/app/openApp'
import { memberNamed } from '../../../test/schools/staff'

test('the public profile leads to the album, whose pictures open in full size, and to the editor', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const { id, teacherId } = memberNamed(app.service.store, '陈一鸣')
  app.service.store.teachers.get(teacherId)!.album = ['/a/b.jpg?size/2']
  await app.go('TU122', { teacherId })
  expect(app.text()).toMatch(/陈一鸣 \| 陈老师.*教学信息.*教育经历.*江城美术学院.*耐心.*自我介绍/)
  expect(app.text()).not.toContain('查看已结束')

  await app.tap('相册')
  expect(app.text()).toContain('老师相册')
  await app.tap('查看第1张图片')
  // The full-size address has the folder origin put in before the file name, while the query
  // stays: /a/b.jpg becomes /a/origin/b.jpg.
  expect(document.querySelector('.image-viewer img')!.getAttribute('src')).toBe('/a/origin/b.jpg?size/2')
  // The first step back closes the viewer and the second leaves the album.
  await app.back()
  await app.back()
  await app.tap('修改')
  expect(app.inputs()).toEqual({ teacherId, orgteacherId: id })
})

test('without a teacher the album is the institution’s', async () => {
  // One more than the grid shows, so that the limit of 100 is really met.
  const photos = Array.from({ length: 101 }, (_, index) => `/${index}.jpg`)
  const app = await openApp('teacherPhoto', {
    as: 'teaching',
    prepare: ({ store }) => Object.assign([...store.orgs][0], { photos }),
  })
  expect(app.text()).toContain('机构相册')
  expect(document.querySelectorAll('.picture-grid img')).toHaveLength(100)
})

test('a certificate that was picked is uploaded and shown', async () => {
  const app = await openApp('teacherCertification', { as: 'teaching' })
  // Both replies must be in place before the tap, and each serves a single call.
  vi.spyOn(imagePicker, 'getPictures').mockResolvedValueOnce(['file:///c.jpg'])
  const uploads = vi.spyOn(upload, 'upLoadImg').mockResolvedValueOnce({ imgUrl: '/c.jpg', imgOriginUrl: '' })
  await app.tap('点击添加图片')
  await app.tap('从相册选择')
  expect(uploads).toHaveBeenCalledWith('file:///c.jpg')
  expect(document.querySelector('.picture-grid img')!.getAttribute('src')).toBe('/c.jpg')
})
