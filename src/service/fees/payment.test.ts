/*
 * Plays a payment through from the order to the outcome, with the payment plugin and `fetch`
 * replaced and the timers faked. Each request takes the next entry of `answers` and is noted in
 * `sent`, while the outcomes reported to the caller gather in `heard`. A test usually creates the
 * payment, lets it settle, queues the results and then answers the confirmation prompt. Prompts
 * and overlay are shared module state, so they are reset before each test.
 */
import { CapacitorException, ExceptionCode } from '@capacitor/core'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { hideLoading, overlay } from '@/app/busy'
import { openPrompts } from '@/app/prompts'
import * as wechat from '@/plugins/wechat'
import { getLogin } from '@/service/remote/environment'
import { Refusal } from '@/service/remote/requests'
import { buyActivityPayment, buyMsgPayment, createPayment } from './payment'

vi.mock('@/plugins/wechat', () => ({ goZf: vi.fn() }))
const goZf = vi.mocked(wechat.goZf)

const order = { id: 7, alipayUrl: 'https://pay.example/7' }
/**
 * Used up from the front, one per request; an `Error` in it makes the request itself fail.
 */
let answers: unknown[]
let sent: { path: string; params: any }[]
let heard: string[]
const hear = (outcome: string) => heard.push(outcome)
const promptTexts = () => openPrompts.map(({ text }) => text)
/**
 * Advancing by 0 ms runs what is due and the promises behind it; modules that are loaded on demand
 * need the second wait.
 */
async function settle() {
  await vi.advanceTimersByTimeAsync(0)
  await vi.dynamicImportSettled()
}

beforeEach(() => {
  vi.useFakeTimers()
  sent = []
  heard = []
  answers = []
  // Emptied in place, because the module under test holds the same array.
  openPrompts.splice(0)
  hideLoading()
  // The payer stays in the other app unless a test says otherwise.
  goZf.mockReset().mockReturnValue(new Promise(() => {}))
  Object.assign(getLogin, { id: 1, orgId: 2, orgTeacherId: 3 })
  vi.stubGlobal('fetch', async (address: string, { body }: { body: string }) => {
    const path = address.replace(/^.*\/jserver/, '')
    sent.push({ path, params: JSON.parse(body) })
    // An order gets the default answer only while the queue is empty, so query results have to be
    // queued after the order has gone out.
    const answer = path === '/payment/createYEEPAY' && answers.length === 0 ? order : answers.shift()
    if (answer instanceof Error) throw answer
    return new Response(JSON.stringify(answer), { status: answer === signedOut ? 401 : 200 })
  })
})
afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

const paid = { result: 1 }
/**
 * `fetch` rejects with a `TypeError` when the connection fails.
 */
const cut = new TypeError()
const signedOut = 'signed out'
// Eleven queries are the limit: ten times paid but not delivered may still end well at the
// eleventh. Once a query has said paid, later silence leads to the message that the payment
// succeeded; without such an answer it only may have. The number of results in a row is also the
// number of queries expected.
test.each([
  ['delivered at once', [{ result: 2 }], '成功', []],
  ['delivered at the last query', [...Array(10).fill(paid), { result: 2 }], '成功', []],
  ['not delivered in time', Array(11).fill(paid), '超时', ['您已支付成功，状态正在刷新中，请稍后再试']],
  ['not paid', [{ result: 0 }], '失败', ['未查询到此次付款信息']],
  ['a result that is no number', [{ result: '2' }], '失败', ['支付失败！']],
  ['queries that break off on the way', [cut, paid, { errorMsg: '系统繁忙' }, { result: 2 }], '成功', []],
  ['paid, and then no answer', [paid, ...Array(10).fill(cut)], '超时', ['您已支付成功，状态正在刷新中，请稍后再试']],
  ['a sign-in that has expired meanwhile', [signedOut], '超时', [expect.stringContaining('可能已经支付成功')]],
  ['no answer at all', Array(11).fill(cut), '超时', [expect.stringContaining('可能已经支付成功')]],
])('%s', async (_, results, outcome, told) => {
  createPayment(5, 'wx', hear)
  await settle()
  answers = [...results]
  openPrompts[0].answer('去确认')
  await settle()
  expect(heard[0]).toBe('等待')
  expect(promptTexts().includes('请确认是否支付成功？')).toBe(false)
  // Far longer than eleven queries two seconds apart take, so any surplus query would show up in
  // the count.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(heard).toEqual(['等待', outcome])
  expect(promptTexts()).toEqual(told)
  expect(overlay.value.shown).toBe(false)
  expect(sent.filter(({ path }) => path === '/orders/isFinishedYEEPAY')).toHaveLength(results.length)
})

// The first query goes out at once, so at 1900 ms there are two requests, the order and that
// query; the next one follows at 2000 ms.
test('the queries are two seconds apart, under the overlay', async () => {
  createPayment(5, 'wx', hear)
  await settle()
  answers = [paid, { result: 2 }]
  openPrompts[0].answer('去确认')
  await vi.advanceTimersByTimeAsync(1900)
  expect(sent).toHaveLength(2)
  expect(overlay.value.text).toBe('付款信息查询中。。。')
  await vi.advanceTimersByTimeAsync(100)
  expect(sent).toHaveLength(3)
  expect(heard).toEqual(['等待', '成功'])
})

// The price is given in cents and sent in yuan, 1990 as 19.9.
test('the mini program opens on the order, and the result is asked for once when the payer is back', async () => {
  let comeBack = () => {}
  goZf.mockReturnValue(
    new Promise((resolve) => {
      comeBack = resolve
    }),
  )
  buyMsgPayment(5, 'wx', null, 1990, 2, hear)
  await settle()
  expect(sent[0].params).toEqual({
    orgId: 2,
    userId: 1,
    goodsId: 5,
    channel: 'WECHAT',
    couponId: null,
    amount: 19.9,
    num: 2,
  })
  expect(goZf).toHaveBeenCalledWith({
    channel: 'wx',
    userName: 'gh_payment',
    path: 'pages/payment/payment?id=7',
    miniprogramType: 0,
  })
  // Two results are queued, so a second query would be answered as well and show in `heard`.
  answers = [{ result: 2 }, { result: 2 }]
  // Held on to before the payer returns, so that it can still be answered after the return has
  // started the query itself.
  const [confirmation] = openPrompts
  comeBack()
  confirmation.answer('去确认')
  await settle()
  expect(heard).toEqual(['等待', '成功'])
  expect(openPrompts).toHaveLength(0)
})

// The payer is back after five seconds, but the prompt is answered before. An early "not paid" is
// asked again on return, and its message goes; an early success is final. The order adds one to
// the requests counted.
test.each([
  [0, ['等待', '失败', '等待', '成功'], 2],
  [2, ['等待', '成功'], 1],
])('the mini program reports back after an early query with the result %i', async (result, outcomes, queries) => {
  goZf.mockImplementation(() => new Promise((comeBack) => setTimeout(comeBack, 5000)))
  createPayment(5, 'wx', hear)
  await settle()
  answers = [{ result }, { result: 2 }]
  openPrompts[0].answer('去确认')
  await vi.advanceTimersByTimeAsync(5000)
  expect(heard).toEqual(outcomes)
  expect(sent).toHaveLength(1 + queries)
  expect(promptTexts()).toEqual([])
})

// The failure is reported, yet the confirmation stays open, and answering it can still turn the
// outcome into a success.
test('after a failure of the mini program the result can still be asked for', async () => {
  goZf.mockRejectedValue(new Error('cancelled'))
  createPayment(5, 'wx', hear)
  await settle()
  expect(heard).toEqual(['失败'])
  expect(promptTexts()).toEqual(['请确认是否支付成功？', '支付失败！'])
  answers = [{ result: 2 }]
  openPrompts[0].answer('去确认')
  await settle()
  expect(heard).toEqual(['失败', '等待', '成功'])
  expect(promptTexts()).toEqual(['支付失败！'])
})

// Opening the link resolves at once and says nothing about the payment, so no outcome may be heard
// yet. The inexact 1989.9999999999998 cents must be sent as 19.9.
test('a payment link waits for the confirmation, whatever becomes of the link', async () => {
  goZf.mockResolvedValue()
  buyActivityPayment(5, 'alipay', null, 8, 9, 10, 1989.9999999999998, 1, '李老师', '芸栩', '人民路1号', '139', hear)
  await settle()
  expect(sent[0].params).toMatchObject({ channel: 'ALIPAY', amount: 19.9, receiptTeachId: 10, teachId: 3 })
  expect(goZf).toHaveBeenCalledWith({ channel: 'alipay', url: order.alipayUrl })
  expect(promptTexts()).toEqual(['请确认是否支付成功？'])
  expect(heard).toEqual([])
})

// Neither an outcome nor a confirmation is expected, only the request to update.
test('an app that is too old to pay asks for an update', async () => {
  goZf.mockRejectedValue(new CapacitorException('not implemented', ExceptionCode.Unimplemented))
  createPayment(5, 'alipay', hear)
  await settle()
  expect(promptTexts()).toEqual(['有新的版本,请前往商店下载更新'])
  expect(heard).toEqual([])
})

test('a refused order fails, and the overlay goes; an empty one just ends', async () => {
  answers = [{ errorMsg: '商品已下架' }]
  // Not awaited yet, so that the overlay can be seen while the order is under way.
  const ordered = createPayment(5, 'wx', hear)
  expect(overlay.value.text).toBe('支付中...')
  await expect(ordered).rejects.toThrow(Refusal)
  expect(heard).toEqual(['失败'])
  expect(overlay.value.shown).toBe(false)

  // A queued null keeps the default order from being used. `heard` still has just the failure from
  // before, so the empty order adds no outcome.
  answers = [null]
  await createPayment(5, 'wx', hear)
  expect(heard).toEqual(['失败'])
  expect(openPrompts).toHaveLength(0)
})
