import { currentScreen, go } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { stopNotifications } from '@/service/session/account'
import { announce } from './announcements'
import { getLogin } from './environment'
import { Failure, LostReply, Refusal, TicketRefused, Unsuccessful } from './requests'
import { Withheld } from './unanswered'

/** Vue hands the rejection of a hook to the handler twice. */
const told = new WeakSet<object>()

/** Tells the user of an error that nobody caught. After a change that failed, the open screens load again. */
export async function tellError(error: unknown): Promise<void> {
  if (error instanceof Withheld) return
  if (error instanceof Object) {
    if (told.has(error)) return
    told.add(error)
  }
  if (error instanceof Unsuccessful && error.isOfChange) announce('anything')
  if (error instanceof Refusal) {
    await showAlert(error.message || '操作未成功，请稍后再试。')
  } else if (error instanceof LostReply) {
    await showAlert(`${error.message ? `${error.message}\n` : '网络连接中断，'}本次操作可能已经生效，请先核对再重试。`)
  } else if (error instanceof Failure) {
    // Below the middle, where the button for another try can be.
    shortToast(error.message || '网络连接失败，请稍后再试', 'bottom')
  } else if (error instanceof TicketRefused) {
    if (currentScreen.value?.state.name === 'login') return
    shortToast('登录已失效，请重新登录')
    getLogin.ticket = ''
    stopNotifications()
    await go('login')
  } else {
    console.error(error)
    shortToast('出错了，请返回后重试')
  }
}

/** Tells why a screen could not be loaded. A change among its requests doesn't set off the next load, without end. */
export function tellLoadError(error: unknown) {
  if (error instanceof Unsuccessful) error.isOfChange = false
  return tellError(error instanceof LostReply ? new Failure(error.message) : error)
}
