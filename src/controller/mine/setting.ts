/*
 * Runs the phone's functions behind a busy indicator and tells the user how each went; signing out
 * is passed on from the session service.
 */
import { whileBusy } from '@/app/busy'
import { Alert, showAlert } from '@/app/prompts'
import { currentPosition } from '@/plugins/position'
import { clearWebCache } from '@/plugins/webCache'
import { autoUpdate } from '@/service/session/hotUpdate'
import { signOut } from '@/service/session/signOut'

/** The settings: the account's functions, a few of the phone's, and signing out. */
export function SettingCtrl() {
  function showPosition() {
    // Success and failure are two arguments of one then, so the second handles only a failed
    // position request and not an error from showing the first message.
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

  // Without a code from the update there is nothing to tell here, and no message appears.
  async function checkUpdate() {
    const code = await autoUpdate()
    if (code !== undefined) await showAlert(`你当前是最新版本！(更新代码：${code})`)
  }

  return { showPosition, clearCache, checkUpdate, signOut }
}
