/*
 * Sends made-up replies through `req` with `fetch` stubbed, and checks what a caller gets once a
 * reply has been parsed, fitted to the shape of its path and tested for being gone. The results
 * thus rest on the generated shapes of real paths as well as on the code. The last test sends
 * nothing: it compares the table of deeds with that of changes.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { ReadPath } from '#contracts/index'
import { cashFlow, deeds, studentMoney } from './deeds'
import { changesOf } from './replies'
import { req } from './requests'

afterEach(() => {
  vi.unstubAllGlobals()
})

function read(path: ReadPath, reply: unknown): Promise<any> {
  // The reply passes through JSON as a real one does: null arrives as the body `null`, which
  // counts as an answer.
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

test('a count or sum that comes as null is 0, but never a limit', async () => {
  const sent = { noWriteoffNum: null, classList: [{ courseNum: null }] }
  expect(await read('/selClass/getClassList', sent)).toMatchObject({ noWriteoffNum: 0, classList: [{ courseNum: 0 }] })
  const student = { qingJiaLimitNum: null, yiQingJiaNum: null }
  const { stuList } = await read('/jiaowu/getClasshourAttendance', { stuList: [student] })
  expect(stuList[0]).toMatchObject({ yiQingJiaNum: 0 })
  // The mark "?" has a null deleted unless the shape is "count": a 0 here would state a limit that
  // the reply never gave.
  expect(stuList[0]).not.toHaveProperty('qingJiaLimitNum')
  expect(await read('/notification/getNewsDetails', { hasSeeNum: null })).toMatchObject({ hasSeeNum: 0 })
})

test('what may be left out is left out when it comes as null', async () => {
  expect(await read('/classhour/getPerClasshour', { theme: null })).not.toHaveProperty('theme')
})

// The first three are taken apart by pattern, whatever the time zone, and the day 1 is padded to
// 01. The one ending in Z is a moment, which falls on 1 December only where clocks are at least
// eight hours ahead of UTC. The last two are made from local midnight.
test.each([
  '2026/12/01',
  '2026-12-1',
  '2026-12-01 00:00:00',
  '2026-11-30T16:00:00.000Z',
  new Date(2026, 11, 1).getTime(),
  String(new Date(2026, 11, 1).getTime()),
])('a day can come as %s', async (startDate) => {
  const sent = { startDate, endDate: null }
  expect(await read('/newEnroll/getOtherSpendEntryDateLimit', sent)).toEqual({ startDate: '2026/12/01', endDate: '' })
})

test.each([false, null])(
  'a record that comes as %j is gone, unless there may be none; a flag is not',
  async (reply) => {
    const told = (path: ReadPath, sent: unknown) => read(path, sent).catch(({ message }) => message)
    expect(await told('/classroom/get', reply)).toBe('该内容不存在或已被删除')
    expect(await told('/homepage/getWork', { workRecord: reply })).toBe('该内容不存在或已被删除')
    // `isGone` spares a carried record whose field bears a mark, since its type allows for none.
    expect(await told('/enroll/checkEntryStu', { entryStu: reply })).not.toBe('该内容不存在或已被删除')
    expect(await read('/jiaowu/getOrgShareSet', reply)).toBe(reply)
    expect(await read('/classes/otoClassIs', reply)).toBe(reply)
  },
)

test('rights are flags, whatever they are called', async () => {
  expect(await read('/grant/getbyorgteacherid', { grant: { boss_tag: '0', any_tag: 1 } })).toMatchObject({
    grant: { boss_tag: false, any_tag: true },
  })
})

// Nulls stay for different reasons: `flags` has no entry for null, a field marked "|null" is
// skipped, and one that the shape doesn't name is never visited.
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

test('a number, a flag or a text that comes as another of them is made what its type says', async () => {
  const sent = {
    name: 12,
    courseTotalNum: '16',
    isOpen: 1,
    isOver: '0',
    isDelete: 'false',
    stuIsSelfEntry: [0, 'true'],
  }
  expect(await read('/jiaowu/getClass', sent)).toMatchObject({
    name: '12',
    courseTotalNum: 16,
    isOpen: true,
    isOver: false,
    isDelete: false,
    stuIsSelfEntry: [false, true],
  })
  // The shape decides, not the value: "7" stays a text as an id, while "1" becomes a number.
  const medias = [{ mediaId: '7', mediaType: '1', isDisabled: 0, url: 'a.jpg' }]
  expect(await read('/classhour/getPerClasshour', { medias })).toMatchObject({
    medias: [{ mediaId: '7', mediaType: 1, isDisabled: false }],
  })
})

test('ids, and what can be a text or a number, stay as they come; so does what is no number', async () => {
  // `Number('')` would be 0, so the pattern in `filled` asks for a digit first, and an empty text
  // stays empty.
  const sent = { id: '7', stuIds: [1, '2'], fullClassNum: '8', courseTotalNum: '', courseMinusNum: '二', isOpen: '' }
  expect(await read('/jiaowu/getClass', sent)).toMatchObject(sent)
  expect(await read('/orders/isFinishedYEEPAY', { result: '2' })).toEqual({ result: '2' })
})

test('each write that books money renews the figures of the cash flow', () => {
  const booking = Object.entries(deeds).flatMap(([path, deed]) => ([studentMoney, cashFlow].includes(deed) ? path : []))
  // Comparing the paths themselves, not their count, makes a failure name the ones that lack
  // `cashFlow`.
  expect(booking.filter((path) => !changesOf(path).includes('cashFlow'))).toEqual([])
})
