/*
 * Checks how saving to the album retries, reports and counts failures, with the plugin and the
 * prompts mocked. Each queued rejection is used up by one attempt, and an attempt without one
 * succeeds.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { shortToast } from '@/app/prompts'
import * as album from '@/plugins/album'
import { saveImage, saveImages } from './album'

vi.mock('@/plugins/album', () => ({ savePicture: vi.fn(), saveVideo: vi.fn(), requestAccess: vi.fn() }))
vi.mock('@/app/prompts', () => ({ shortToast: vi.fn(), Alert: vi.fn() }))
const savePicture = vi.mocked(album.savePicture)
const requestAccess = vi.mocked(album.requestAccess)
const told = () => vi.mocked(shortToast).mock.calls.map(([text]) => text)

const refusal = '您拒绝了“芸栩”访问手机相册的权限，请关闭APP后重新打开进行授权。'
const noPermission = new Error('Permission denied')

beforeEach(() => {
  // Also drops queued rejections and lasting implementations, which would otherwise leak into the
  // next test.
  vi.resetAllMocks()
})

test.each([
  ['saved', [], true, '保存成功', 0],
  ['saved after the permission was given', [noPermission], true, '保存成功', 1],
  ['refused in spite of it', [noPermission, noPermission], false, refusal, 1],
  ['failed otherwise', [new Error('磁盘已满')], false, '磁盘已满', 0],
])('a picture is %s', async (_, failures, isSaved, text, requests) => {
  for (const failure of failures) savePicture.mockRejectedValueOnce(failure)
  expect(await saveImage('data:image/jpeg;base64,AA')).toBe(isSaved)
  expect(told()).toEqual([text])
  expect(requestAccess).toHaveBeenCalledTimes(requests)
  expect(savePicture).toHaveBeenLastCalledWith('data:image/jpeg;base64,AA', '芸栩')
})

test('a refused permission is told', async () => {
  savePicture.mockRejectedValue(noPermission)
  // When the request itself fails there is no retry, and its empty error is not what the user
  // reads.
  requestAccess.mockRejectedValue(new Error())
  expect(await saveImage('a.jpg')).toBe(false)
  expect(told()).toEqual([refusal])
})

test('a batch ends once, with the number of items that failed', async () => {
  const medias = [
    { mediaType: 1, originUrl: 'a.jpg' },
    { mediaType: 0, mediaUrl: 'b.mp4' },
    { mediaType: 1, originUrl: 'c.jpg' },
  ]
  expect(await saveImages(medias)).toBe(0)
  expect(told()).toEqual([])
  expect(album.saveVideo).toHaveBeenCalledWith('b.mp4', '芸栩')

  // The saves start in list order, so this rejection meets `a.jpg`; the other two still go
  // through.
  savePicture.mockRejectedValueOnce(new Error('磁盘已满'))
  expect(await saveImages(medias)).toBe(1)
  expect(told()).toEqual(['磁盘已满'])
})
