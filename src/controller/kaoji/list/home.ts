/*
 * Loads the sessions of the school's current office and picks the list to show: 待审核 if any session
 * waits for approval, otherwise 已批准. Everything goes through `getKaoJiRecordData`, which runs once
 * at setup, again after a deletion, and whenever the screen calls it. A deletion reloads lazily,
 * so the user stays on the tab he was on.
 */
import { ref } from 'vue'
import { go } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { SessionRow } from '@/records/exam'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

export const listTypes = ['待审核', '已批准'] as const

/** The sessions of an exam site at its current office. */
export function kaoJiHomeCtrl() {
  const { orgId } = getLogin
  const listType = ref<(typeof listTypes)[number]>('待审核')
  const isFolded = ref(false)
  const {
    value: records,
    hasFailed,
    load,
  } = useLoaded(() => req('/kaoJi/getKaoJiRecord', { orgId, id: getLogin.currentGeOfficeId ?? '' }), { isLater: true })

  /** `lazy` keeps the tab. */
  async function getKaoJiRecordData(lazy = false) {
    // Cleared first, so that the earlier rows don't stay on show while the new ones load.
    if (!lazy) records.value = undefined
    await load()
    isFolded.value = false
    if (!lazy) listType.value = records.value?.daiShenHeList.length ? '待审核' : '已批准'
  }
  getKaoJiRecordData()

  async function deleteKaoJi({ id, scenceRef }: SessionRow) {
    if (!(await confirmAlert(`${scenceRef}\n撤销后无法还原，确认撤销该申请吗？`))) return
    await change('/kaoJi/delKaoJiRecord', { orgId, id })
    // Comes after the deletion went through, so that the login doesn't keep the id of a session
    // that is gone.
    if (isSame(id, getLogin.geSceneApplyId)) getLogin.geSceneApplyId = ''
    await getKaoJiRecordData(true)
  }

  return {
    records,
    hasFailed,
    listType,
    isFolded,
    getKaoJiRecordData,
    deleteKaoJi,
    apply: () => go('applyOnceKaoJi', { kaoJiBanId: getLogin.currentGeOfficeId }),
    openSite: () => go('wgw', { kaoJiBanId: getLogin.currentGeOfficeId }),
  }
}
