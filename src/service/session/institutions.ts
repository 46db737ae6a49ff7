import { ref, watch } from 'vue'
import type { Institution } from '@/records/institution'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** The institutions where the signed-in user works, as they were last loaded. */
export const orgInfoList = ref<Institution[]>([])

watch(
  () => getLogin.id,
  () => {
    orgInfoList.value = []
  },
  { flush: 'sync' },
)

/** Loads `orgInfoList`, and gives the whole reply. */
export async function loadInstitutions() {
  const reply = await req('/organization/getorginfolistbyuserid', { userId: getLogin.id })
  orgInfoList.value = reply.orgInfoList
  return reply
}
