import { afterEach, expect, test, vi } from 'vitest'
import { change } from './requests'

afterEach(() => {
  vi.unstubAllGlobals()
  vi.doUnmock('./empties')
})

const replies = (body: string, status = 200) => new Response(body, { status })

test.each([
  ['a true result', replies('{"result":true}'), {}, 'made'],
  ['no result', replies('{}'), {}, 'Refusal'],
  ['an empty body', replies(''), {}, 'Refusal'],
  ['an empty body where any reply will do', replies(''), { confirmedBy: 'anyReply' }, 'made'],
  ['an empty body where a truthy one is wanted', replies(''), { confirmedBy: 'truthyReply' }, 'Refusal'],
  ['no result where a truthy reply will do', replies('{}'), { confirmedBy: 'truthyReply' }, 'made'],
  ['a false result, truthy as it is', replies('{"result":false}'), { confirmedBy: 'truthyReply' }, 'Refusal'],
  ['false where any reply will do', replies('false'), { confirmedBy: 'anyReply' }, 'Refusal'],
  ['a false result where any reply will do', replies('{"result":false}'), { confirmedBy: 'anyReply' }, 'Refusal'],
  ['false where it has a meaning', replies('false'), { confirmedBy: 'evenFalse' }, 'made'],
  ["an error in the service's words", replies('{"message":"已有主课老师"}', 409), {}, 'Failure'],
  ["a gateway's error in words", replies('{"message":"网关超时"}', 504), {}, 'LostReply'],
  ["a gateway's error", replies('<html>', 504), {}, 'LostReply'],
  ['a page in place of a reply', replies('<html>'), { confirmedBy: 'anyReply' }, 'LostReply'],
  ['half a reply', replies('{"resu'), {}, 'LostReply'],
  ['nothing', undefined, {}, 'LostReply'],
  ['nothing for a check', undefined, { storesNothing: true }, 'Failure'],
] as const)('a change that gets %s', async (_, response, options, outcome) => {
  vi.stubGlobal('fetch', async () => response ?? Promise.reject(new TypeError('connection lost')))
  const sent = change('/jiaowu/setStuOutClasshour', { classhourId: 1, stuId: 2, label: '' }, options)
  expect(
    await sent.then(
      () => 'made',
      ({ name }) => name,
    ),
  ).toBe(outcome)
})

test('a list that the reply lacks confirms nothing', async () => {
  vi.stubGlobal('fetch', async () => replies('{}'))
  const sent = change('/fileUpload/getMedias', { mediaIds: [1], useStorage: true, orgId: 1 }, { confirmedBy: 'medias' })
  await expect(sent).rejects.toMatchObject({ name: 'Refusal' })
})

test('a reply that the app fails to read is as good as lost', async () => {
  vi.stubGlobal('fetch', async () => replies('{"result":true}'))
  vi.doMock('./empties', () => Promise.reject(new TypeError('script not loaded')))
  await expect(change('/user/submitComplaint', { content: '太慢了' })).rejects.toMatchObject({ name: 'LostReply' })
})
