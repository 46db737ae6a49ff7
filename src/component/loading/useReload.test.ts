/*
 * Mounts small screens around `useLoaded`, `useReload` and `useAskAgain`, and counts how often
 * they load after announcements, returns, failures and lost replies. `open` builds such a screen,
 * and its `loadsAfter` counts the calls that one step causes. Steps on the same screen build on
 * each other: whether a return loads depends on what was announced, loaded or refused before it.
 */
import { expect, type Mock, test, vi } from 'vitest'
import { defineComponent, nextTick } from 'vue'
import { back, go } from '@/app/history'
import { shortToast, toast } from '@/app/prompts'
import { announce } from '@/service/remote/announcements'
import { tellError, tellLoadError } from '@/service/remote/errors'
import { Failure, LostReply, Refusal } from '@/service/remote/requests'
import { mountPiece } from '../../../test/app/mountPiece'
import { useAskAgain } from './useAskAgain'
import { useLoaded } from './useLoaded'
import { useReload } from './useReload'

/** A screen that loads with the options. */
async function open(
  options: Parameters<typeof useLoaded>[1],
  ask: Mock<() => Promise<unknown>> = vi.fn(async () => {}),
) {
  // Assigned during the component's setup, where the composables can register their hooks, and so
  // set once the piece is mounted.
  let load!: () => Promise<void>
  const app = await mountPiece(
    defineComponent(() => {
      load = useLoaded(ask, options).load
      return () => ''
    }),
  )
  // Clearing the calls first keeps the load on mounting out of the count. Settling is needed
  // because a reload waits for a timer and a tick.
  async function loadsAfter(step: () => unknown) {
    ask.mockClear()
    await step()
    await app.settle()
    return ask.mock.calls.length
  }
  return { app, load, loadsAfter }
}

const leave = () => go('blank')

test('a screen loads again for its own topics: at once while shown, else once on the return', async () => {
  const { loadsAfter, load } = await open({ shows: ['classes', 'students'] })
  expect(await loadsAfter(() => announce('courses'))).toBe(0)
  expect(await loadsAfter(() => announce('classes', 'students'))).toBe(1)
  // `load` notes the new revision through `markFresh` before the delayed `catchUp` looks at it, so
  // that one finds nothing to do: one load, not two.
  expect(await loadsAfter(() => [announce('classes'), load()]), 'its own load is enough').toBe(1)
  async function changeAndLoad() {
    announce('classes')
    // Nine ticks pass without giving a timer its turn, so the `catchUp` that was put off with
    // `setTimeout` still comes after this load. Were it put off by a tick or two, the screen would
    // load twice.
    for (let step = 0; step < 9; step++) await nextTick()
    await load()
  }
  expect(await loadsAfter(changeAndLoad), 'also where it takes some steps to come to it').toBe(1)
  await loadsAfter(leave)
  // While the screen is left, the change only leaves `loaded` behind the revision; the next return
  // makes up for it, and the one after that has nothing to load.
  expect(await loadsAfter(() => announce('students'))).toBe(0)
  expect(await loadsAfter(back)).toBe(1)
  await loadsAfter(leave)
  expect(await loadsAfter(back)).toBe(0)
})

// After the options come the loads on a return and those after a lost reply. With `fillsForm`, or
// with `isLater` before the first `load`, the callback that `useLoaded` hands to `useReload` stops
// short of loading.
test.each([
  [{}, 0, 1],
  [{ onEveryEntry: true }, 1, 1],
  [{ fillsForm: true }, 0, 0],
  [{ isLater: true }, 0, 0],
])('with %j a return loads %i times, a lost reply %i times', async (options, onReturn, onLoss) => {
  const { app, loadsAfter } = await open(options)
  await loadsAfter(leave)
  expect(await loadsAfter(back)).toBe(onReturn)
  expect(await loadsAfter(() => void tellError(new LostReply()))).toBe(onLoss)
  expect(app.text()).toContain('可能已经生效')
})

test('a reload by hand that fails is tried again at the next entry', async () => {
  const reload = vi.fn(async () => {}).mockRejectedValueOnce(new Failure())
  const app = await mountPiece({ setup: () => void useReload(reload), render: () => '' })
  // The announcement causes the first call, which fails and resets `loaded`. The first return
  // therefore calls again and succeeds, and the second return finds everything fresh: two calls.
  for (const step of [() => announce('anything'), leave, back, leave, back]) {
    await step()
    await app.settle()
  }
  expect(reload).toHaveBeenCalledTimes(2)
})

test('a refused tap has the screen load again, once, though that is refused as well', async () => {
  const refusal = () => new Refusal('该付款已核销', '', {})
  const reload = vi.fn(() => Promise.reject(refusal()))
  const app = await mountPiece({ setup: () => void useReload(reload), render: () => '' })
  tellError(refusal())
  await app.settle()
  // A refusal makes the screen load, but the refusal of that load must not start another, or it
  // would go on without end. The shared message is also shown just once.
  expect([reload.mock.calls.length, app.text().match(/已核销/g)]).toEqual([1, ['已核销']])
})

test('a list loads again after the record that was opened from it is refused', async () => {
  const { loadsAfter } = await open({})
  const tell = () => void tellLoadError(new Refusal('该付款已删除', '', {}))
  await loadsAfter(leave)
  // Told while the screen is left, the refusal waits for the return, which loads once. Told again
  // on the shown screen, it causes no load.
  expect([await loadsAfter(tell), await loadsAfter(back), await loadsAfter(tell)]).toEqual([0, 1, 0])
})

test('a load that loses the reply to a change of its own is not repeated', async () => {
  // The lost reply belongs to the screen's own load here, so the reload that otherwise follows a
  // lost reply would only repeat it.
  const ask = vi.fn(async () => {}).mockRejectedValueOnce(new LostReply())
  const { app } = await open({}, ask)
  expect(ask).toHaveBeenCalledOnce()
  expect(app.text()).toContain('页面加载失败')
})

test('a load that fails after a change leaves the word of success alone, and speaks of the page', async () => {
  const ask = vi
    .fn(async () => {})
    .mockResolvedValueOnce()
    .mockRejectedValueOnce(new Failure())
  const { app } = await open({ shows: ['classes'] }, ask)
  shortToast('添加成功')
  announce('classes')
  await app.settle()
  // The two messages have separate places, so the failure does not push out the word of success.
  expect(toast).toEqual({ middle: '添加成功', bottom: '页面加载失败，请稍后再试\n已成功的操作不受影响' })
})

test('what failed to load in the background, as at midnight, is loaded again when the phone is taken up', async () => {
  const ask = vi.fn(async () => {}).mockRejectedValueOnce(new Failure())
  const isHidden = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  const { app } = await open({}, ask)
  // The load has failed while the page was hidden, and no message was shown for it.
  expect([ask.mock.calls.length, toast.bottom]).toEqual([1, ''])
  isHidden.mockRestore()
  // Two events bring only one more load: the second call of `ask` succeeds, so nothing is left to
  // catch up on.
  for (const _ of ['taken up', 'put away']) {
    document.dispatchEvent(new Event('visibilitychange'))
    await app.settle()
  }
  expect(ask).toHaveBeenCalledTimes(2)
})

test('a record that is refused while it loads is asked for once, also when the reason changes', async () => {
  let seconds = 9
  const reload = vi.fn(async () => {
    await new Promise((resolve) => setTimeout(resolve))
    // Each refusal names another number of seconds, so equal messages can't be what prevents a
    // repeat. The limit of 20 calls ends a loop, so a mistake shows as a wrong count and not as a
    // test that hangs.
    if (reload.mock.calls.length < 20) throw new Refusal(`请${seconds--}秒后再试`, '', {})
  })
  const app = await mountPiece({
    setup() {
      const askAgain = useAskAgain()
      useLoaded(() => askAgain(reload))
    },
    render: () => '',
  })
  await app.settle()
  expect([reload.mock.calls.length, app.text().match(/秒后再试/g)]).toEqual([1, ['秒后再试']])
})
