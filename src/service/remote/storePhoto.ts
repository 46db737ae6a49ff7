import { checkAlert } from '@/app/prompts'
import { announce } from './announcements'
import { Failure } from './requests'

/** Puts a photo that has just come into its record. If the connection breaks off, it is kept for another try. */
export async function storePhoto(store: () => Promise<unknown>): Promise<void> {
  try {
    await store()
  } catch (error) {
    if (!(error instanceof Failure)) throw error
    const text = `${error.message || '网络连接中断'}\n图片可能尚未保存，是否重试？`
    if ((await checkAlert(text, '取消', '重试')) === '重试') return storePhoto(store)
    announce('anything')
  }
}
