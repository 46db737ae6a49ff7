import { go, useScreen } from '@/app/history'
import { getLogin } from '@/service/remote/environment'
import { useSessionDetail } from './session'

/** An application for a session that is in review or was rejected. */
export function kaoJiXiangQing301Ctrl() {
  const { id } = useScreen('kaoJiXiangQing301').inputs
  const edit = () =>
    go('applyOnceKaoJi', { kaoJiBoHui: true, kaoJiBanId: getLogin.currentGeOfficeId, geSceneApplyId: id })
  return { detail: useSessionDetail(id), edit }
}
