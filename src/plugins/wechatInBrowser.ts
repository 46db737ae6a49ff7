import { prompt, showAlert } from '@/app/prompts'
import { openPage } from './browser'
import type { Payment, WechatMessage } from './wechat'

const destinations = ['会话', '朋友圈', '收藏']

/** Shows what WeChat would send and lets it be cancelled; what is sent is copied to the clipboard. */
export async function share(message: WechatMessage) {
  const { scene, title, description, text } = message
  const address =
    message.webpageUrl ??
    message.image ??
    message.musicUrl ??
    message.videoUrl ??
    message.url ??
    message.emotion ??
    message.file ??
    ''
  const lines = [title, description, text].filter(Boolean).map((line) => `${line}\n`)
  const link = address && { text: address.slice(0, 200), open: () => openPage(address) }
  const button = await prompt({
    title: `分享到微信${destinations[scene]}`,
    text: link ? [...lines, link] : lines,
    buttons: ['取消', '发送'],
  })
  if (button !== '发送') throw new Error('cancelled')
  await navigator.clipboard?.writeText(address || (text ?? '')).catch(() => {})
}

export const isInstalled = async () => ({ installed: true })

export async function authorize() {
  throw new Error('浏览器中没有微信授权')
}

/** Payments are made on the page that plays the people outside the app. */
export async function goZf(payment: Payment) {
  if (payment.channel === 'alipay') return openPage(payment.url)
  if (!payment.path.startsWith('pages/payment/')) return showAlert(`微信小程序 ${payment.userName}\n${payment.path}`)
  if (!window.open('/outside#paymentProviders')) throw new Error('浏览器拦截了新窗口，请允许弹窗后重试')
  await new Promise((resolve) => window.addEventListener('focus', resolve, { once: true }))
}
