/*
 * Runs the capture functions and the picture viewer in an app opened on a blank screen, with the
 * picker's answers set beforehand. `nextCapture` has to come before the call it serves, and what
 * it returns shows which options reached the picker. Where a prompt is expected, the call is
 * started without await, because it resolves only after the prompt is answered.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { imagePicker } from '@/plugins/imagePicker'
import { getLogin } from '@/service/remote/environment'
import { nextCapture } from '../../../test/app/nextCapture'
import { openApp } from '../../../test/app/openApp'
import { recordVideo, selVideo, shotPhoto, showPictures } from './media'

afterEach(() => vi.restoreAllMocks())

test('a video comes back with a picture that stands for it, a photo as it is stored', async () => {
  const { service } = await openApp('blank', { as: 'headmaster' })
  nextCapture(service, 0)
  // A video has a `videoUrl`, so `toMediaItem` rebuilds it: that address moves to `mediaUrl`, and
  // the waiting picture fills both picture fields.
  expect(await recordVideo({ isDynamicCover: true })).toMatchObject({
    mediaType: 0,
    url: 'img/RE/transcoding.png',
    posterVideoUrl: 'img/RE/transcoding.png',
    mediaUrl: '/storage/upload/works/0.jpg',
    isDynamicCover: true,
  })
  nextCapture(service, 1)
  expect(await recordVideo()).toMatchObject({ mediaType: 1, originUrl: '/storage/upload/works/0.jpg' })
})

test('the phone is asked for what the screen wants, in the name of the institution', async () => {
  const { service, sent } = await openApp('blank', { as: 'headmaster' })
  const asked = nextCapture(service, 0, 0)
  expect(await selVideo({ maximumImagesCount: 20, duration: 9999 })).toHaveLength(2)
  const { ticket, orgId } = getLogin
  // The limit of 20 is passed on as `maximumVideosCount`; account and colours are merged in by
  // `capture`.
  expect(asked).toHaveBeenCalledWith(
    expect.objectContaining({ type: 4, maximumVideosCount: 20, duration: 9999, ticket, orgId, naviBgColor: '4e8cee' }),
  )
  // The room check names the storage type that `selVideo` passes in place of the default.
  expect(sent('/storageOrg/isUpload')).toEqual([{ orgId, type: '视频流量' }])
  nextCapture(service, 1)
  await shotPhoto()
  expect(asked).toHaveBeenLastCalledWith(expect.objectContaining({ type: 5, cutType: 2, cutWidth: 1, cutHeigth: 1 }))
})

test('leaving a capture says nothing, a failure is told', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const before = app.text()
  // Without a kind the capture comes back empty, which `capture` turns into undefined without a
  // prompt.
  nextCapture(app.service)
  expect(await shotPhoto()).toBeUndefined()
  expect(app.text()).toBe(before)
  vi.spyOn(imagePicker, 'upload').mockRejectedValueOnce(new Error('没有相机权限'))
  const shot = shotPhoto()
  await app.settle()
  expect(app.text()).toContain('Error: 没有相机权限')
  await app.tap('确定')
  expect(await shot).toBeUndefined()
})

test('without room for uploads the user is led to where it is sold', async () => {
  const app = await openApp('blank', {
    as: 'headmaster',
    // Takes away space and orders, so that the check before the capture is refused.
    prepare: ({ store }) => {
      for (const org of store.orgs) Object.assign(org, { storageSpace: 0, inviterOrgId: undefined })
      for (const { id } of store.orders) store.orders.remove(id)
    },
  })
  const asked = nextCapture(app.service, 1)
  const shot = shotPhoto()
  await app.settle()
  expect(app.text()).toContain('您的机构空间流量已用完，请在线购买')
  await app.tap('确定')
  expect(app.screen()).toBe('buyspace')
  expect(await shot).toBeUndefined()
  expect(asked).not.toHaveBeenCalled()
})

test('an installed app without the picture viewer offers its update', async () => {
  const app = await openApp('blank', { as: 'headmaster' })
  const viewer = vi.spyOn(imagePicker, 'showPictures').mockRejectedValueOnce({ code: 'UNIMPLEMENTED' })
  // Not awaited: the promise hangs on the update prompt, which this test leaves open, so no
  // download starts.
  showPictures({
    position: 2,
    imgs: [{ name: '第一课', img: { originUrl: '/1.jpg' } }],
  })
  await app.settle()
  expect(viewer).toHaveBeenCalledWith({ position: 2, imgs: [{ name: '第一课', path: '/1.jpg' }] })
  expect(app.text()).toContain('此功能需要下载新的版本,请下载更新（建议WIFI下升级）')
})
