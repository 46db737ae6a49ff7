import { Capacitor, registerPlugin } from '@capacitor/core'
import { isIos } from './device'

export interface WechatMessage {
  /** 0 a chat, 1 moments, 2 favourites. */
  scene: number
  type: 'text' | 'link' | 'image' | 'music' | 'video' | 'app' | 'emotion' | 'file'
  text?: string
  title?: string
  description?: string
  thumb?: string
  webpageUrl?: string
  image?: string
  musicUrl?: string
  musicDataUrl?: string
  videoUrl?: string
  extInfo?: string
  url?: string
  emotion?: string
  file?: string
}

export interface MiniProgramPage {
  /** The mini program's account id. */
  userName: string
  path: string
}

export type Payment = ({ channel: 'wx'; miniprogramType: 0 } & MiniProgramPage) | { channel: 'alipay'; url: string }

/** The phone's side; the browser's is `wechatInBrowser.ts`. */
export interface WechatPlugin {
  share(message: WechatMessage): Promise<void>
  isInstalled(): Promise<{ installed: boolean }>
  authorize(options: { scope: string }): Promise<Record<string, unknown>>
  goZf(payment: Payment): Promise<void>
  openMiniProgram(page: MiniProgramPage & { miniprogramType: 0 }): Promise<void>
}

const plugin = registerPlugin<WechatPlugin>('Wechat', { web: () => import('./wechatInBrowser') })

/** Whether the installed app can reach WeChat at all. */
export const isPresent = () => Capacitor.isPluginAvailable('Wechat')

/** Resolves when WeChat reports the message sent; rejects when it was refused or cancelled. */
export const share = (message: WechatMessage) => plugin.share(message)

/** Whether the phone has WeChat: screens offer their sharing buttons only then. */
export const isInstalled = async () => isPresent() && (await plugin.isInstalled()).installed

export const authorize = (scope: string) => plugin.authorize({ scope })

/** Opens the payment mini program, or a payment link. Resolves when the payer comes back from the mini program. */
export const goZf = (payment: Payment) => plugin.goZf(payment)

export function openMiniProgram({ userName, path }: MiniProgramPage): Promise<void> {
  const page = { userName, path, miniprogramType: 0 } as const
  return isIos ? plugin.openMiniProgram(page) : goZf({ channel: 'wx', ...page })
}
