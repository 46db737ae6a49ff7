/*
 * Keeps the shared shell state in step with the current screen and opens screens from the side
 * menu. Plain entries go through `Openwin`. The exam entry goes through `goKaoJi`, which asks the
 * service for rights and a fresh profile before it picks a screen. Both refuse before they close
 * the menu, so it stays open behind the alert.
 */
import { toRef, watch } from 'vue'
import { currentScreen, go, route } from '@/app/history'
import { useOverlay } from '@/app/overlays'
import { showAlert } from '@/app/prompts'
import type { PlainState } from '@/app/screens'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { setUpPush } from '@/service/session/notifications'
import { getRole } from '@/service/session/permissions'
import { requestProfile } from '@/service/session/profile'
import { bottomTabs, shell, showTab } from '@/service/session/shell'

/** Frames the tab screens: the bottom tabs, and a side menu with the teacher's own matters. */
export function MyCtrl() {
  // The shell outlives this frame, so a menu left open earlier is closed here.
  shell.sideMenuIsOpen = false
  useOverlay(toRef(shell, 'sideMenuIsOpen'))
  // Runs at once as well, because the first screen is already current when the watcher starts.
  watch(currentScreen, showTab, { immediate: true })
  // Not awaited: a failed push setup is only logged, and the tabs work without it.
  setUpPush().catch(console.warn)

  function Openwin(state: PlainState) {
    if (state === 'matchMain' && !getRole(['guanli_tag'])) return showAlert('您尚无查看权限，请联系机构管理老师!')
    shell.sideMenuIsOpen = false
    return go(state)
  }

  /** To the current exam office, or to the choice of one. A refused application comes first, and back leads there. */
  async function goKaoJi() {
    const { isKaoJiAdmin } = await req('/grant/getbyorgteacherid', { orgTeacherId: getLogin.orgTeacherId })
    // Either the grant from the service or one of the two roles is enough.
    if (!isKaoJiAdmin && !getRole(['boss_tag', 'ceo_tag'])) return showAlert('您尚无查看权限，请联系校长。')
    shell.sideMenuIsOpen = false

    const { originTypeList = [], teacherBasicInfo } = await requestProfile(getLogin.orgId)
    const { currentGeOfficeId, officeId, geSceneApplyId, orgTeacherAliasname } = teacherBasicInfo
    // The applications may have been judged since the sign-in, so the stored values are replaced
    // before the rest of the app reads them.
    Object.assign(getLogin, { originTypeList, currentGeOfficeId, officeId, geSceneApplyId, orgTeacherAliasname })
    const start = currentGeOfficeId ? 'kaoJiHome' : 'kaoJiCenter'
    const returnTo = route(start)
    if (officeId) return go('applyKaoJi', { centerBoHui: true, kaoJiBanId: officeId, returnTo })
    if (!geSceneApplyId) return go(start)
    return go('applyOnceKaoJi', { kaoJiBoHui: true, kaoJiBanId: currentGeOfficeId, geSceneApplyId, returnTo })
  }

  return { shell, bottomTabs, Openwin, goKaoJi }
}
