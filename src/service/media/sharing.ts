import { go } from '@/app/history'
import { Alert, showAlert } from '@/app/prompts'
import type { WechatMessage } from '@/plugins/wechat'
import * as wechat from '@/plugins/wechat'
import { environment } from '@/service/remote/environment'

/** What to share; each kind takes the fields that it needs. */
export type ShareContent = Omit<WechatMessage, 'scene' | 'type' | 'text'>

const link = ['link', 'title', 'description', 'thumb', 'webpageUrl'] as const
const image = ['image', 'image'] as const
const emotion = ['emotion', 'thumb', 'emotion'] as const

/** By the id of a kind: the type of its message, and the fields that it takes from the content. */
const kinds: Record<string, readonly [WechatMessage['type'], ...(keyof ShareContent)[]]> = {
  'send-text': ['text'],
  'send-link-thumb-remote': link,
  'send-link-thumb-local': link,
  'send-photo-remote': image,
  'send-photo-local': image,
  'send-music': ['music', 'title', 'description', 'thumb', 'musicUrl', 'musicDataUrl'],
  'send-video': ['video', 'title', 'description', 'thumb', 'videoUrl'],
  'send-app': ['app', 'title', 'description', 'thumb', 'extInfo', 'url'],
  'send-nongif': emotion,
  'send-gif': emotion,
  'send-file': ['file', 'title', 'description', 'thumb', 'file'],
}

const answerOf = (request: Promise<string>) =>
  request.catch((error) => `Failed: ${error.message}`).then((answer) => Alert(answer))

function send(scene: number, kind: string, content: ShareContent, sent: () => unknown): boolean {
  if (!wechat.isPresent()) {
    showAlert('此版本分享功能暂未开放，请从新下载！')
    return false
  }
  if (kind === 'check-installed') {
    answerOf(wechat.isInstalled().then((isInstalled) => `Wechat installed: ${isInstalled ? 'Yes' : 'No'}`))
    return true
  }
  if (kind === 'auth') {
    answerOf(wechat.authorize('snsapi_userinfo').then((answer) => JSON.stringify(answer)))
    return true
  }
  if (!Object.hasOwn(kinds, kind)) {
    Alert(`${kind} can not be recognized!`)
    return false
  }
  const [type, ...fields] = kinds[kind]
  if (fields.length && !fields.some((field) => content[field])) return false
  const message: WechatMessage = { scene, type }
  for (const field of fields) message[field] = content[field]
  if (type === 'text') message.text = '这是一条来自芸栩的消息'
  // The shared pages of the experience service are told apart by this key.
  if (message.webpageUrl && environment.env === 'tiYan') message.webpageUrl += '&tiYan=true'
  // WeChat itself tells how the share went.
  wechat.share(message).then(sent, () => {})
  return true
}

/**
 * Hands a share to WeChat: to a chat (0), moments (1) or favourites (2). False when this app can't share, or not
 * this kind, or there is nothing to share.
 */
export const share = (scene: number, kind: string, content: ShareContent) => send(scene, kind, content, () => {})

/** Shares, and opens the home page once WeChat reports it done, unless something keeps the user where he is. */
export const sharePoster = (scene: number, kind: string, content: ShareContent, mayLeave = async () => true) =>
  send(scene, kind, content, async () => (await mayLeave()) && go('my.homePage'))
