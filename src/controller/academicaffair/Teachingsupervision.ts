import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** Loads the institution's notification settings; the page's switches are fixed, and don't follow them. */
export function TeachingsupervisionCtrl() {
  useLoaded(() => req('/notification/getNewsSetUp', { orgId: getLogin.orgId }), { onEveryEntry: true })
}
