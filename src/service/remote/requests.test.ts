/*
 * Drives `req` and `change` against a stubbed `fetch` and checks how each exchange ends: with a
 * reply, a refusal, a plain failure or a lost reply. The first tests vary what the service
 * answers, the later ones when it answers and whether the phone has a network, on a faked clock.
 * The cleanup after each test matters, as the clock, the stubs, the mocked module and the stored
 * notes would otherwise reach into the next.
 */
import { afterEach, describe, expect, test, vi } from 'vitest'
import { overlay } from '@/app/busy'
import { change, req } from './requests'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  // A change that got no answer may leave a note here, and a later one of its kind would then wait
  // for a question to the user.
  localStorage.clear()
  vi.doUnmock('./replies')
})

/**
 * The two handlers for `then`. Errors are told apart by name, because a `LostReply` is also an
 * instance of `Failure`.
 */
const nameOutcome = [() => 'made', ({ name }: Error) => name] as const
const replies = (body: string, status = 200) => new Response(body, { status })

// An empty body is parsed as null and so is an answer, which can be refused; a body that can't be
// parsed is none. A message with 409 shows that the service turned the request down, so the
// `Failure` stays as it is, while 504 may come from a gateway and leaves the change in doubt. With
// `storesNothing` the request bypasses `write`, which alone turns a `Failure` into a `LostReply`.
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
  ['a result of 0 where any reply will do', replies('{"result":0}'), { confirmedBy: 'anyReply' }, 'Refusal'],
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
  expect(await sent.then(...nameOutcome)).toBe(outcome)
})

// This path may answer with a bare text, so the first body is taken as it stands and the second is
// parsed as JSON. The last two begin like a page or a JSON text but don't parse, and count as no
// reply.
test.each([
  ['data:image/png;base64,iVBOR', 'data:image/png;base64,iVBOR'],
  ['"/code.png"', '/code.png'],
  ['<html>', 'Failure'],
  ['"/code', 'Failure'],
])('a reply that is a text: %s', async (body, outcome) => {
  vi.stubGlobal('fetch', async () => replies(body))
  const asked = req('/QRCode/create', { htmLink: 'https://example.com/' })
  expect(await asked.catch(({ name }) => name)).toBe(outcome)
})

test('a list that the reply lacks confirms nothing', async () => {
  vi.stubGlobal('fetch', async () => replies('{}'))
  // By the time `confirms` looks, the missing list has been filled in as an empty one, which is
  // truthy; only its length shows that nothing came.
  const sent = change('/fileUpload/getMedias', { mediaIds: [1], useStorage: true, orgId: 1 })
  await expect(sent).rejects.toMatchObject({ name: 'Refusal' })
})

test('a reply that the app fails to read is as good as lost', async () => {
  vi.stubGlobal('fetch', async () => replies('{"result":true}'))
  // `doMock` isn't hoisted, so it affects just the import that `exchange` makes after the answer
  // has come. The service may have made the change by then, hence a lost reply.
  vi.doMock('./replies', () => Promise.reject(new TypeError('script not loaded')))
  await expect(change('/user/submitComplaint', { content: '太慢了' })).rejects.toMatchObject({ name: 'LostReply' })
})

describe('a request without an answer', () => {
  // The stub ignores the abort signal, so not even the longest wait ends this request.
  const never = () => new Promise<Response>(() => {})

  /** How often it has been sent after so many seconds. */
  async function sentAfter(seconds: number, send: () => unknown, ...answers: (() => Promise<Response>)[]) {
    // The clock has to be faked before `send` runs, or the timers of the request would be real
    // ones.
    vi.useFakeTimers()
    const fetched = vi.fn(() => (answers.shift() ?? never)())
    vi.stubGlobal('fetch', fetched)
    send()
    await vi.advanceTimersByTimeAsync(seconds * 1000)
    return fetched.mock.calls.length
  }

  test.each([
    ['a read', () => req('/user/autoLogin', { phone: '1' }), 2],
    ['a change', () => change('/jiaowu/setStuOutClasshour', { classhourId: 1, stuId: 2, label: '' }), 1],
    ['a sign-in', () => req('/user/login', { phone: '1', pwd: '' }), 1],
  ])('%s', async (_, send, times) => {
    expect(await sentAfter(7, send)).toBe(1)
    // This counts for a new request, not for the one above. A read is asked again, but a change or
    // a sign-in must not be.
    expect(await sentAfter(20, send)).toBe(times)
  })

  // The first answer comes after nine seconds and must still count, though a second request is
  // sent as well.
  test.each([
    ['the first', [() => new Promise<Response>((resolve) => setTimeout(resolve, 9000, replies('"first"')))], 'first'],
    ['the second', [never, async () => replies('"second"')], 'second'],
  ])('is answered by %s asking', async (_, answers, reply) => {
    let answer: unknown
    const send = () =>
      req('/user/autoLogin', { phone: '1' }).then((came) => {
        answer = came
      })
    expect(await sentAfter(10, send, ...answers)).toBe(2)
    // The reply still has to pass the dynamic import of `./replies`, which a faked clock doesn't
    // hurry, so the answer is polled for in real time.
    vi.useRealTimers()
    await expect.poll(() => answer).toBe(reply)
  })

  /** The phone has been in use for so many seconds, and finds its network so many seconds later. */
  async function withoutNetwork(awake: number, seconds: number) {
    vi.useFakeTimers()
    document.dispatchEvent(new Event('visibilitychange'))
    await vi.advanceTimersByTimeAsync(awake * 1000)
    const back = Date.now() + seconds * 1000
    // Worked out at each call, so that `navigator.onLine` and the stubbed `fetch` change together
    // as the faked clock moves on.
    const isThere = () => Date.now() >= back
    vi.spyOn(navigator, 'onLine', 'get').mockImplementation(isThere)
    const fetched = vi.fn(async () =>
      isThere() ? replies('{"result":true}') : Promise.reject(new TypeError('offline')),
    )
    vi.stubGlobal('fetch', fetched)
    return fetched
  }

  test.each([
    ['wakes up, its network being back after two seconds', 0, 2, 6, 'made'],
    ['wakes up, its network being gone for long', 0, 60, 6, 'Failure'],
    ['is in use', 10, 2, 0, 'Failure'],
  ])('without a network, while the phone %s', async (_, awake, seconds, waited, outcome) => {
    const fetched = await withoutNetwork(awake, seconds)
    const asked = req('/user/autoLogin', { phone: '1' }).then(...nameOutcome)
    const sent = change('/user/submitComplaint', { content: '太慢了' }).then(...nameOutcome)
    // There is no `await` before this line: the overlay has to be up in the same turn as the tap.
    expect(overlay.value.shown).toBe(true)
    await vi.advanceTimersByTimeAsync(waited * 1000)
    vi.useRealTimers()
    // Of the three requests one is the change, which is sent once in each case; the read makes up
    // the other two.
    expect([await asked, await sent, fetched.mock.calls.length]).toEqual([outcome, outcome, 3])
    expect(localStorage.getItem('unansweredWrites'), 'nothing to ask about').toBe('[]')
  })

  // Each row breaks one condition for a surely unsent change. In the first the phone stays
  // offline, but 3000 ms is beyond the limit of 1000; in the second 500 ms is within it, but the
  // network is back after 200.
  test.each([
    ['fails only after a while: the phone is wrong about its network', 60, 3000],
    ['breaks off when the network has just come', 0.2, 500],
  ])('a change that is sent without a network may have been made if it %s', async (_, seconds, failsAfter) => {
    const fetched = await withoutNetwork(10, seconds)
    fetched.mockImplementation(() => new Promise((_, reject) => setTimeout(reject, failsAfter, new TypeError('reset'))))
    const sent = change('/user/submitComplaint', { content: '太慢了' }).then(...nameOutcome)
    await vi.advanceTimersByTimeAsync(failsAfter)
    // Faked time will do here, as the exchange fails before it would load `./replies`.
    expect(await sent).toBe('LostReply')
  })
})
