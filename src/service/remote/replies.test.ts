import { afterEach, expect, test, vi } from 'vitest'
import type { ReadPath } from '#contracts/index'
import { req } from './requests'

afterEach(() => {
  vi.unstubAllGlobals()
})

function read(path: ReadPath, reply: unknown): Promise<any> {
  vi.stubGlobal('fetch', async () => new Response(JSON.stringify(reply)))
  return req(path, {} as never)
}

test('a list or a text that comes as null, or not at all, is empty, however deep it lies', async () => {
  const sent = { name: null, stuIds: null, stuImgs: ['a.jpg', null], courseTimes: [{ startTime: '10:00' }] }
  expect(await read('/jiaowu/getClass', sent)).toMatchObject({
    name: '',
    roomName: '',
    stuIds: [],
    stuNames: [],
    stuImgs: ['a.jpg', ''],
    courseTimes: [{ startTime: '10:00', endTime: '', week: [] }],
  })
})

test('what may be left out is left out when it comes as null', async () => {
  expect(await read('/classhour/getPerClasshour', { theme: null })).not.toHaveProperty('theme')
})

test.each<[string, ReadPath, object]>([
  ['a flag', '/jiaowu/getClass', { isOpen: null }],
  ["an institution's profile", '/organization/getOrgDetail', { orgMediaList: null, orgIntro: null, unknown: null }],
  [
    "one's own profile",
    '/teacher/getteacherinfobyuseridandorgid',
    { teacherInfo: { portraitLink: null, personalSignature: null, addressId: null, workExperienceList: null } },
  ],
  ['a file', '/classhour/getPerClasshour', { medias: [{ mediaId: 1, url: 'a.jpg', fileName: null }] }],
])('%s keeps its null', async (_, path, sent) => {
  expect(await read(path, sent)).toMatchObject(sent)
})

test('an empty body stays null', async () => {
  expect(await read('/jiaowu/getOrgShareSet', null)).toBeNull()
})
