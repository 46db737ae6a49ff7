/*
 * Loads the offices that belong to one fixed centre id, again on every entry to the screen, and
 * opens the micro-site of a given office.
 */
import { go } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { KaoJiBan } from '@/records/exam'
import { req } from '@/service/remote/requests'

const examCenterId = 1

/** The offices of the exam centre. */
export function kaoJiCenterCtrl() {
  const {
    value: kaoJiBanList,
    hasFailed,
    load,
  } = useLoaded(async () => (await req('/kaoJi/getKaoJiBanList', { id: examCenterId })).kaoJiBanList, {
    onEveryEntry: true,
  })
  return { kaoJiBanList, hasFailed, load, lookWGW: ({ id }: KaoJiBan) => go('wgw', { kaoJiBanId: id }) }
}
