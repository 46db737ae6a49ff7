import { toRef, watch } from 'vue'
import { currentScreen, go } from '@/app/history'
import { useOverlay } from '@/app/overlays'
import { showAlert } from '@/app/prompts'
import { data } from '@/service/handOver/scratchPad'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { requestProfile } from '@/service/session/profile'
import { bottomTabs, shell, showTab } from '@/service/session/shell'

/** Frames the tab screens: the bottom tabs, and a side menu with the teacher's own matters. */
export function MyCtrl() {
  Object.assign(shell, { sideMenuIsOpen: false, myIsNew: false })
  useOverlay(toRef(shell, 'sideMenuIsOpen'))
  watch(currentScreen, showTab, { immediate: true })

  function Openwin(state: string) {
    if (state === 'matchMain' && !getRole(['guanli_tag'])) return showAlert('您尚无查看权限，请联系机构管理老师!')
    if (state === 'guideManual') data.my = { path: 'guideManual' }
    shell.sideMenuIsOpen = false
    return go(state)
  }

  /** To the graded exams: a refused application comes first, then the current exam office. */
  async function goKaoJi() {
    const { isKaoJiAdmin } = await req('/grant/getbyorgteacherid', { orgTeacherId: getLogin.orgTeacherId })
    if (!isKaoJiAdmin && !getRole(['boss_tag', 'ceo_tag'])) return showAlert('您尚无查看权限，请联系校长。')
    shell.sideMenuIsOpen = false

    const { originTypeList, teacherBasicInfo } = await requestProfile(getLogin.orgId)
    const { currentGeOfficeId, officeId, geSceneApplyId, orgTeacherAliasname } = teacherBasicInfo
    Object.assign(getLogin, { originTypeList, currentGeOfficeId, officeId, geSceneApplyId, orgTeacherAliasname })
    data.kaoJi.centerBoHui = false
    if (officeId) {
      Object.assign(data.kaoJi, { centerBoHui: true, kaoJiBanId: officeId })
      return go('applyKaoJi')
    }
    if (geSceneApplyId) {
      Object.assign(data.kaoJi, { kaoJiBoHui: true, kaoJiBanId: currentGeOfficeId, geSceneApplyId })
      return go('applyOnceKaoJi')
    }
    return go(currentGeOfficeId ? 'kaoJiHome' : 'kaoJiCenter')
  }

  return { shell, bottomTabs, data, Openwin, goKaoJi }
}
