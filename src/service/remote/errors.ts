import { currentScreen, go } from '@/app/history'
import { openPrompts, shortToast, showAlert } from '@/app/prompts'
import { stopNotifications } from '@/service/session/account'
import { announce, announceForNextEntry } from './announcements'
import { getLogin } from './environment'
import { Failure, LostReply, Refusal, TicketRefused } from './requests'
import { Withheld } from './unanswered'

/** Vue calls its error handler twice for a hook that rejects. */
const told = new WeakSet<object>()

async function tell(error: unknown, isLoading: boolean): Promise<void> {
  if (error instanceof Withheld) return
  if (error instanceof Object) {
    if (told.has(error)) return
    told.add(error)
  }
  const refusal = error instanceof Refusal && (error.message || '操作失败，请稍后再试。')
  // After a refusal or a lost reply the screens load again, as they may be out of date. If that load is refused for the
  // same reason, it starts no other.
  const isNew = refusal
    ? openPrompts.every(({ text }) => text !== refusal)
    : error instanceof LostReply || (error instanceof Failure && error.isAnswer)
  if (isNew) isLoading ? announceForNextEntry() : announce('anything')
  if (refusal) {
    await showAlert(refusal)
  } else if (error instanceof LostReply) {
    await showAlert(`${error.message ? `${error.message}\n` : '网络连接中断，'}本次操作可能已经生效，请先核对再重试。`)
  } else if (error instanceof Failure) {
    // At the bottom, as the button for another try can stand in the middle.
    shortToast(error.message || '网络连接失败，请稍后再试', 'bottom')
  } else if (error instanceof TicketRefused) {
    // Another sign-in can have taken the place of the refused one.
    if (error.ticket !== getLogin.ticket || currentScreen.value?.state.name === 'login') return
    shortToast('登录已失效，请重新登录')
    getLogin.ticket = ''
    stopNotifications()
    await go('login')
  } else {
    console.error(error)
    shortToast('出错了，请返回后重试')
  }
}

/** Tells the user of an error that nobody caught. After a refusal or a lost reply the open screens load again. */
export const tellError = (error: unknown) => tell(error, false)

/** Tells why a screen could not be loaded. That makes no screen load again, or it would go on without end. */
export const tellLoadError = (error: unknown) =>
  tell(error instanceof LostReply ? new Failure(error.message) : error, true)
