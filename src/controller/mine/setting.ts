import { whileBusy } from '@/app/busy'
import { Alert, showAlert } from '@/app/prompts'
import { reportSignOut } from '@/plugins/analytics'
import { currentPosition } from '@/plugins/position'
import { clearWebCache } from '@/plugins/webCache'
import { change, TicketRefused } from '@/service/remote/requests'
import { logOff } from '@/service/session/account'
import { autoUpdate } from '@/service/session/hotUpdate'

/** The settings: the account's functions, a few of the phone's, and signing out. */
export function SettingCtrl() {
  function showPosition() {
    return whileBusy(currentPosition()).then(
      ({ longitude, latitude }) => showAlert(`当前经纬度: \n${longitude},${latitude}`),
      ({ code, message }: GeolocationPositionError) => Alert(`code: ${code}\nmessage: ${message}\n`),
    )
  }

  function clearCache() {
    return whileBusy(clearWebCache()).then(
      () => showAlert('缓存清除成功！'),
      () => showAlert('缓存清除失败，请稍后再试'),
    )
  }

  async function checkUpdate() {
    await showAlert(`你当前是最新版本！(更新代码：${await autoUpdate()})`)
  }

  async function signOut() {
    try {
      await change('/user/logout', {}, { confirmedBy: 'anyReply', storesNothing: true })
    } catch (error) {
      // The service has ended the sign-in already; the phone still has to forget the account.
      if (!(error instanceof TicketRefused)) throw error
    }
    reportSignOut()
    await logOff()
  }

  return { showPosition, clearCache, checkUpdate, signOut }
}
