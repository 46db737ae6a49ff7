import type { ParamsOf } from '#contracts/index'
import { whileLoading } from '@/app/busy'
import { Alert, prompt, showAlert } from '@/app/prompts'
import { settings } from '@/app/settings'
import { isIos } from '@/plugins/device'
import { isMissing } from '@/plugins/missing'
import { openAppStore } from '@/plugins/packageInstaller'
import * as wechat from '@/plugins/wechat'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change, req, TicketRefused } from '@/service/remote/requests'

/** "等待" as soon as the service is asked for the result, then one of the others; "失败" also when paying can't begin. */
export type PaymentOutcome = '等待' | '成功' | '失败' | '超时'
type Hear = (outcome: PaymentOutcome) => unknown

export interface PaymentOrder {
  id: Id
  channel: string
  /** Where the "alipay" channel pays. */
  alipayUrl?: string
}

/** "wx" is WeChat. */
export type Channel = 'wx' | 'alipay'

const goods = (goodsId: Id) => ({ orgId: getLogin.orgId, userId: getLogin.id, goodsId })

async function order(wanted: ParamsOf<'/payment/createYEEPAY'>, channel: Channel, hear: Hear): Promise<void> {
  const created = await whileLoading('支付中...', () => change('/payment/createYEEPAY', wanted)).catch((error) => {
    hear('失败')
    throw error
  })
  if (created) await callExternalPayment({ ...created, channel }, hear)
}

const payMethod = (channel: Channel) => (channel === 'wx' ? 'WECHAT' : 'ALIPAY')

/** Callers may have computed the fen from yuan with decimals. */
const yuan = (fen: number) => Math.round(fen) / 100

/** Orders one piece of goods. */
export function createPayment(goodsId: Id, channel: Channel, hear: Hear): Promise<void> {
  return order({ ...goods(goodsId), channel }, channel, hear)
}

/** Orders packs; the money is the total in fen. */
export function buyMsgPayment(
  goodsId: Id,
  channel: Channel,
  couponId: Id | null,
  money: number,
  num: number,
  hear: Hear,
): Promise<void> {
  return order({ ...goods(goodsId), channel: payMethod(channel), couponId, amount: yuan(money), num }, channel, hear)
}

/** Orders the goods of an activity for a teacher of an institution, who receives them at the address. */
export function buyActivityPayment(
  goodsId: Id,
  channel: Channel,
  couponId: Id | null,
  id: Id,
  receiptOrgId: Id,
  receiptTeachId: Id,
  money: number,
  num: number,
  teachName: string,
  orgName: string,
  orgAddressName: string,
  phone: string,
  hear: Hear,
): Promise<void> {
  const receiver = { receiptOrgId, receiptTeachId, teachName, orgName, orgAddressName, phone }
  const packs = { id, couponId, amount: yuan(money), num, teachId: getLogin.orgTeacherId }
  return order({ ...goods(goodsId), channel: payMethod(channel), ...packs, ...receiver }, channel, hear)
}

async function askForNewApp() {
  if (!isIos) return Alert('有新的版本,请前往商店下载更新', '我知道了')
  await Alert('有新的版本,请下载更新（建议WIFI下升级）', '升级')
  openAppStore()
}

/** Lets the payer pay an order outside the app, and asks the service for the result when he is back. */
export async function callExternalPayment({ id, channel, alipayUrl }: PaymentOrder, hear: Hear): Promise<void> {
  if (channel !== 'wx' && channel !== 'alipay') return
  /** Closes what is shown when a new query begins: the confirmation, or the result of the query before. */
  let shown = new AbortController()
  let query: Promise<PaymentOutcome> | undefined

  async function finish() {
    shown.abort()
    shown = new AbortController()
    const tell = (text: string) => prompt({ title: '提示', text, buttons: ['确定'], signal: shown.signal })
    hear('等待')
    query = whileLoading('付款信息查询中。。。', () => queryResult(id, tell))
    hear(await query)
  }

  const { signal } = shown
  prompt({ title: '提示', text: '请确认是否支付成功？', buttons: ['去确认'], signal }).then(() =>
    signal.aborted ? undefined : finish(),
  )

  try {
    if (channel === 'alipay') {
      await wechat.goZf({ channel, url: alipayUrl ?? '' })
      return
    }
    const path = `pages/payment/payment?id=${id}`
    await wechat.goZf({ channel, userName: settings.paymentMiniProgram, path, miniprogramType: 0 })
  } catch (error) {
    if (isMissing(error)) {
      shown.abort()
      await askForNewApp()
    } else if (channel === 'wx') {
      hear('失败')
      await showAlert('支付失败！')
    }
    return
  }
  // The payer may have tapped "去确认" before he had paid.
  if (!query || (await query) !== '成功') await finish()
}

const pause = 2000
const repeats = 10
/** After this time without an answer no further query is sent, as the overlay would stay up for minutes. */
const longestSilence = 60_000
const unknownResult = '暂时无法查询付款结果，可能已经支付成功。请稍后查看购买记录，不要重复购买。'

async function queryResult(id: Id, tell: (text: string) => unknown): Promise<PaymentOutcome> {
  const began = Date.now()
  let isPaid = false
  for (let repeated = 0; repeated <= repeats; repeated++) {
    if (repeated) await new Promise((resolve) => setTimeout(resolve, pause))
    let isSignedOut = false
    const reply = await req('/orders/isFinishedYEEPAY', { id }, { quiet: true }).catch((error) => {
      isSignedOut = error instanceof TicketRefused
    })
    if (isSignedOut || (!reply && Date.now() - began > longestSilence)) break
    if (!reply) continue
    if (reply.result === 2) return '成功'
    if (reply.result !== 1) {
      tell(reply.result === 0 ? '未查询到此次付款信息' : '支付失败！')
      return '失败'
    }
    isPaid = true
  }
  tell(isPaid ? '您已支付成功，状态正在刷新中，请稍后再试' : unknownResult)
  return '超时'
}
