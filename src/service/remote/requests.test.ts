import { afterEach, expect, test, vi } from 'vitest'
import { change } from './requests'

afterEach(() => {
  vi.unstubAllGlobals()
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
