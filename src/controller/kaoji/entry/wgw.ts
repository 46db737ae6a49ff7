/*
 * Loads the micro-site of the office named in the screen's inputs, for the logged-in school, and
 * passes the same office id to the application form.
 */
import { go, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

/** How an exam office presents itself. */
export function wgwCtrl() {
  const { kaoJiBanId } = useScreen('wgw').inputs
  const {
    value: site,
    hasFailed,
    load,
  } = useLoaded(() => req('/kaoJi/getKaoJiBanWGW', { id: kaoJiBanId, orgId: getLogin.orgId }))
  return { site, hasFailed, load, apply: () => go('applyKaoJi', { kaoJiBanId }) }
}
