import { currentScreen, go } from '@/app/history'
import { lastTap } from '@/app/overlays'
import { prompt, shortToast, showAlert } from '@/app/prompts'
import { stopNotifications } from '@/service/session/account'
import { announce, announceForNextEntry } from './announcements'
import { getLogin } from './environment'
import { Failure, LostReply, Refusal, TicketRefused } from './requests'
import { Withheld } from './unanswered'

/** Vue calls its error handler twice for a hook that rejects. */
const told = new WeakSet<object>()

/** When the user last tapped before he was asked to sign in; "asking" while he is. */
let askedAt: number | 'asking'

/** Only the user knows what his open form is worth, so he decides when to leave it for the login screen. */
async function askToSignIn({ ticket, message }: TicketRefused): Promise<void> {
  // Another sign-in can have taken the place of the refused one.
  const isOver = () => ticket !== getLogin.ticket || currentScreen.value?.state.name === 'login'
  // Work in the background asks nothing until he has tapped again.
  if (isOver() || askedAt === 'asking' || askedAt === lastTap.at) return
  askedAt = 'asking'
  const text = ['登录已失效，请重新登录', message].filter(Boolean).join('\n')
  const answer = await prompt({ title: '提示', text, buttons: ['留在本页', '重新登录'], outlastsScreen: true })
  askedAt = lastTap.at
  if (answer !== '重新登录' || isOver()) return
  getLogin.ticket = ''
  stopNotifications()
  await go('login')
}

async function tell(error: unknown, isLoading: boolean): Promise<void> {
  if (error instanceof Withheld) return
  if (error instanceof Object) {
    if (told.has(error)) return
    told.add(error)
  }
  const isRefused = error instanceof Refusal || (error instanceof Failure && error.unmade === 'refused')
  if (isRefused || error instanceof LostReply) {
    // What is shown may be out of date.
    isLoading ? announceForNextEntry() : announce('anything')
  }
  if (error instanceof Refusal) {
    await showAlert(error.message || (isLoading ? '页面加载失败，请稍后再试' : '操作失败，请稍后再试。'))
  } else if (error instanceof LostReply) {
    await showAlert(`${error.message ? `${error.message}\n` : '网络连接中断，'}本次操作可能已经生效，请先核对再重试。`)
  } else if (error instanceof Failure && isLoading) {
    // Nobody has seen what failed in the background: it is loaded again when the phone is taken up.
    if (document.hidden) document.addEventListener('visibilitychange', () => announce('anything'), { once: true })
    // The word about a deed before it stays, and nobody may think that the deed has failed too.
    else shortToast(`页面加载失败，${error.message || '请稍后再试'}\n已成功的操作不受影响`, 'bottom')
  } else if (error instanceof Failure) {
    shortToast(error.message || '网络连接失败，请稍后再试')
  } else if (error instanceof TicketRefused) {
    await askToSignIn(error)
  } else {
    console.error(error)
    shortToast('出错了，请返回后重试')
  }
}

/** Tells the user of an error that nobody caught. After a refusal or a lost reply the open screens load again. */
export const tellError = (error: unknown) => tell(error, false)

/** Tells why a screen could not be loaded. No screen loads again before its next entry, or that would go on without end. */
export const tellLoadError = (error: unknown) =>
  tell(error instanceof LostReply ? new Failure(error.message) : error, true)
