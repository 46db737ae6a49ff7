import { computed, reactive, ref, shallowRef } from 'vue'
import { ask } from '@/app/history'
import type { OfferedTrialPack, TrialChargeRow } from '@/records/trial'
import type { TrialPurchase } from '@/screens/trials'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { idsOf } from './chosenHours'

/**
 * Sells a trial pack: one is chosen on a sheet, then made a charge on a screen of its own. `onReturn` hears when that
 * screen was left for the calling one, with the charge if it has answered one.
 */
export function usePackChoice(onReturn: (charge: TrialChargeRow | undefined, purchase: TrialPurchase) => unknown) {
  const packs = ref<OfferedTrialPack[]>([])
  const purchase = shallowRef<TrialPurchase>()
  const isOpen = ref(false)

  async function open(wanted: TrialPurchase) {
    const classhourIds = wanted.type === '暂不约课' ? undefined : idsOf(wanted.hours)
    const reply = await req('/tryClshPackage/getTryCoursePack', { orgId: getLogin.orgId, classhourIds })
    packs.value = reply.tryCoursePackList
    purchase.value = wanted
    isOpen.value = true
  }

  async function answer(pack?: OfferedTrialPack) {
    isOpen.value = false
    const wanted = purchase.value!
    if (pack) await onReturn(await ask('addTryCourseCharge', { ...wanted, pack }), wanted)
  }

  /** Only the wizard, which tells the hours that they take, has the packs marked that are too small for them. */
  const needed = computed(() => (purchase.value?.courseMinusNum === undefined ? 0 : purchase.value.hours.length))

  return reactive({ packs, needed, isOpen, open, answer })
}

export type PackChoice = ReturnType<typeof usePackChoice>
