import { ref, watch } from 'vue'
import { forgetScreens, go } from '@/app/history'
import { showAlert } from '@/app/prompts'
import type { PlainState } from '@/app/screens'
import type { Id } from '@/records/id'
import type { Institution } from '@/records/institution'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { loadTeacherProfile } from './profile'

/** The institutions where the signed-in user works, as they were last loaded. */
export const orgInfoList = ref<Institution[]>([])

/** The service sends each notice once, whoever asks: here they wait for the screen that shows them. */
export const untoldNotices: string[] = []

let loads = 0

watch(
  () => getLogin.id,
  () => {
    orgInfoList.value = []
    untoldNotices.length = 0
  },
  { flush: 'sync' },
)

/** Loads `orgInfoList`, and gives the whole reply. */
export async function loadInstitutions() {
  const thisLoad = ++loads
  const reply = await req('/organization/getorginfolistbyuserid', { userId: getLogin.id })
  untoldNotices.push(...(reply.noticesList ?? []))
  // After a switch whose reply was lost, the service names another institution than the one that the app works in.
  if (reply.orgInfoList.some(({ isSelected }) => isSelected)) {
    for (const each of reply.orgInfoList) each.isSelected = isSame(each.orgId, getLogin.orgId)
  }
  if (thisLoad === loads) orgInfoList.value = reply.orgInfoList
  return reply
}

/** Changes to another institution. All screens are built anew, from the tab on, so that none shows the former one. */
export async function moveToInstitution(orgId: Id, tab: PlainState = 'my.homePage') {
  await loadTeacherProfile(orgId)
  forgetScreens()
  await go(tab)
}

/** Asks an institution to take the user on, and tells the user that it was asked. */
export async function applyByCode(code: string): Promise<void> {
  await change('/organization/useraddorgbycode', { userId: getLogin.id, code })
  await showAlert('请求已发出，请耐心等候')
}

/** The user's `orgTeacherId` in one of their institutions, without making it the current one. */
export async function ownPlaceIn(orgId: Id): Promise<Id | undefined> {
  if (isSame(orgId, getLogin.orgId)) return getLogin.orgTeacherId
  const question = { orgId, name: '', roleType: '不限', openTag: '在职老师' } as const
  const { teacherInfoList } = await req('/orgteacher/getteacherbyorgidandteachername', question)
  return teacherInfoList?.find(({ teacherId }) => isSame(teacherId, getLogin.teacherId))?.orgTeacherId
}
