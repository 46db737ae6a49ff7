/*
 * Uploads files through a local HTTP server that joins the storage, the form upload and the JSON
 * service, all working on one seeded `Service`. The login is done once before the tests, and later
 * tests meet what earlier ones stored, so clean-up is checked by comparing counts before and
 * after. `fails` and `isHeld` let a test refuse a request or leave it hanging; both are reset
 * before each test, as is the request log. The last two tests need no server: they call `putFile`
 * and `handleMediaDisabled` directly.
 */
import { createServer, type IncomingMessage } from 'node:http'
import type { AddressInfo } from 'node:net'
import sharp from 'sharp'
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { serveFormUpload } from '#service/formUpload'
import { serveJson } from '#service/http'
import { objectStorage } from '#service/objects'
import { seed } from '#service/seed/index'
import { sampleAccounts } from '#service/seed/people'
import { Service } from '#service/service'
import { serveStorage } from '#service/storage'
import { overlay } from '@/app/busy'
import { settings } from '@/app/settings'
import { getLogin } from '@/service/remote/environment'
import { handleMediaDisabled, putFile, upLoadBlobHandle, upLoadHandle, upLoadImg } from './upload'

const service = new Service({ seed })
const form = serveFormUpload(service, '/jserver')
const json = serveJson(service, '/jserver')

let requests: string[] = []
/** Decides which requests fail, and which are taken and never answered. */
let fails = (_request: IncomingMessage) => false
let isHeld = (_request: IncomingMessage) => false

/**
 * Every request is logged first, then refused or held if the test wants it; otherwise each handler
 * passes on what isn't its own, from storage to form to JSON.
 */
const server = createServer((request, response) => {
  requests.push(`${request.method} ${request.url}`)
  if (fails(request)) return void response.writeHead(403).end()
  // Reads the body to its end but sends no response, so the client sees its upload go out and then
  // nothing.
  if (isHeld(request)) return void request.resume()
  serveStorage(request, response, () => form(request, response, () => json(request, response, () => {})))
})
let host = ''

beforeAll(async () => {
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  host = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
  ;(window as any).happyDOM.setURL(host)
  // Starts with a slash, so `openStorage` puts the window's origin before it; the window was
  // therefore given the server's address.
  settings.objectStorageDomain = '/storage/upload'
  const { id, pwd, phone } = service.store.users.find((user) => user.phone === sampleAccounts[0].phone)!
  const { body } = (await service.answer('/user/login', { phone, pwd }, ''))! as any
  Object.assign(getLogin, { url: `${host}/jserver`, id, ticket: body.ticket, orgId: body.currentOrgId })
})
// Held requests keep their connections open, and `close` alone would wait for them.
afterAll(() => {
  server.closeAllConnections()
  server.close()
})

beforeEach(() => {
  requests = []
  fails = () => false
  isHeld = () => false
})
afterEach(() => {
  vi.useRealTimers()
})

const localFiles = (...names: string[]) => names.map((name) => `${host}/storage/app/works/${name}.jpg`)
const stored = () => ({ objects: objectStorage.objects.size, medias: [...service.store.medias].length })

test('files are stored side by side and registered once, in their order', async () => {
  const medias = await upLoadHandle(localFiles('1', '2', '3'), { types: [1, 1, 0] })
  // Registration sends the granted ids in the order of the files, whichever transfer ends first.
  expect(medias.map(({ fileName, mediaType }) => [fileName, mediaType])).toEqual([
    ['1', 1],
    ['2', 1],
    ['video-3', 0],
  ])
  expect(requests.filter((request) => request.endsWith('/getMedias'))).toHaveLength(1)
})

test('when one of three transfers fails, nothing of the three is left', async () => {
  const before = stored()
  const keys = new Set<string>()
  // Refuses the second distinct key that arrives, and again on each retry of it: with a, b and c
  // the indexes are 0, 1 and 2, so b always fails. `method` is tested first, so that only PUT
  // addresses enter the set.
  fails = ({ method, url }) => method === 'PUT' && [...keys.add(url!)].indexOf(url!) === 1
  const upload = upLoadHandle(localFiles('1', '2', '3'))
  expect(overlay.value.text).toBe('上传中...')
  await expect(upload).rejects.toThrow('上传失败，请重新上传')
  expect(overlay.value.shown).toBe(false)
  // One failure doesn't stop the others: all three were tried, and the two that got through had to
  // be deleted again.
  expect(keys.size).toBe(3)
  expect(stored()).toEqual(before)
  expect([...service.store.reservedMedias]).toEqual([])
})

test('a refused registration leaves nothing behind either', async () => {
  const before = stored()
  service.refuseNext('/fileUpload/getMedias', '没有权限')
  await expect(upLoadHandle(localFiles('1'))).rejects.toThrow('没有权限')
  expect(stored()).toEqual(before)
})

test('two uploads at the same time each use their own grant', async () => {
  const drawn = new Blob([new Uint8Array(2_500_000)], { type: 'image/png' })
  const [[first], [second]] = await Promise.all([upLoadBlobHandle(drawn), upLoadBlobHandle(drawn)])
  expect(first.originUrl).not.toBe(second.originUrl)
  const response = await fetch(host + second.originUrl)
  expect((await response.arrayBuffer()).byteLength).toBe(2_500_000)
})

test.each([
  ['files', 'PUT', () => upLoadHandle(localFiles('1', '2'))],
  ['the older picture', '/file/upload', () => upLoadImg(localFiles('1')[0])],
])('an upload of %s that is never answered ends after a minute', async (_, held, upload) => {
  isHeld = ({ method, url }) => `${method} ${url}`.includes(held)
  // Only the interval that counts the standstill is faked; the requests go on in real time.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] })
  // Caught at once, so that the rejection has a handler while the clock is moved.
  const outcome = upload().catch(({ message }) => message)
  await vi.waitFor(() => expect(requests.filter((request) => request.includes(held))).not.toEqual([]))
  // The limit is 60 ticks without progress: 55 stay below it, 10 more go past it.
  await vi.advanceTimersByTimeAsync(55_000)
  expect(overlay.value.text).toBe('上传中...')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await outcome).toMatch(/上传失败/)
  expect(overlay.value.shown).toBe(false)
})

const clipData = {
  x: '40.00',
  y: '10.20',
  scale: '1',
  rotate: 0,
  size: '200.00',
  sizeY: '100.00',
  width: 400,
  height: 300,
} as const
const photo = new Blob([
  new Uint8Array(
    await sharp({ create: { width: 400, height: 300, channels: 3, background: 'teal' } })
      .png()
      .toBuffer(),
  ),
])
const sizeOf = async (address: string) => {
  const { width, height } = await sharp(Buffer.from(await (await fetch(host + address)).arrayBuffer())).metadata()
  return [width, height]
}

test('a framed photo comes back as its frame', async () => {
  const [media] = await upLoadBlobHandle(photo, clipData)
  expect(await sizeOf(media.originUrl!)).toEqual([200, 100])
  expect(await sizeOf(media.url)).toEqual([220, 110])
})

test('the older upload gives the address of the frame and of the whole photo', async () => {
  const address = `data:image/png;base64,${Buffer.from(await photo.arrayBuffer()).toString('base64')}`
  const picture = await upLoadImg(address, { clipData })
  expect(await sizeOf(picture!.imgUrl)).toEqual([200, 100])
  // Putting `origin/` before the last segment gives the whole photo: `/a/1.jpg` becomes
  // `/a/origin/1.jpg`.
  expect(await sizeOf(picture!.imgOriginUrl)).toEqual([400, 300])
  expect(await upLoadImg(undefined)).toBeUndefined()
  service.refuseNext('/file/upload', '没有权限')
  await expect(upLoadImg(address)).rejects.toThrow('图片上传失败')
  expect(overlay.value.shown).toBe(false)
})

// 20 * 1024 * 1024 is 20971520; the comparison is strict, so that size still goes in one piece and
// one byte more goes in parts.
test.each([
  [20971520, 'putObject'],
  [20971521, 'sliceUploadFile'],
])('a file of %i bytes goes by %s', async (size, way) => {
  const client = { putObject: vi.fn(), sliceUploadFile: vi.fn() }
  await putFile({ size } as Blob, 'key', { client: client as any, Bucket: '', Region: '' })
  expect(client[way as keyof typeof client]).toHaveBeenCalledOnce()
})

test('expired media show a picture that says so', () => {
  const changed = (mediaType: 0 | 1 | 2, isDisabled: boolean) => {
    const media = {
      mediaId: 1,
      mediaType,
      isDisabled,
      url: '',
      mdpiUrl: '',
      hdpiUrl: '',
      originUrl: '',
      posterVideoUrl: '',
    }
    handleMediaDisabled(media)
    // Names the fields that now hold an expiry picture, in the order they have in the record.
    return Object.entries(media).flatMap(([field, value]) => (/FileExpired/.test(String(value)) ? [field] : []))
  }
  expect(changed(0, true)).toEqual(['url', 'posterVideoUrl'])
  expect(changed(1, true)).toEqual(['url', 'mdpiUrl'])
  expect(changed(2, true)).toEqual(['url'])
  expect(changed(1, false)).toEqual([])
})
