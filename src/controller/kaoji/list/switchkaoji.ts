/*
 * Loads the offices of the institution and keeps the id of the current one on the shared login
 * object, where other screens read it. `current` is looked up by that id among the loaded offices,
 * and `marked` shows the wanted office for as long as a switch is under way.
 */
import { computed, ref } from 'vue'
import { go } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { KaoJiBan } from '@/records/exam'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

/** Chooses the current one of the offices that the institution belongs to. */
export function switchKaoJiCtrl(onSwitch: () => unknown) {
  const { orgId } = getLogin
  const isOpen = ref(false)
  /** Marked while the service is asked. */
  const wanted = ref<KaoJiBan>()

  const {
    value: offices,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const { currentGeOfficeId, kaoJiBanList } = await req('/kaoJi/getKaoJiBanList', { orgId, type: '已通过' })
    getLogin.currentGeOfficeId = currentGeOfficeId ?? ''
    return kaoJiBanList ?? []
  })
  const current = computed(() => offices.value?.find(({ id }) => isSame(id, getLogin.currentGeOfficeId)))

  async function switchItem(office: KaoJiBan) {
    wanted.value = office
    // When the service refuses, the error passes on: the login keeps its old office, the list
    // stays open and `onSwitch` is not called. The mark is cleared either way.
    try {
      await change('/kaoJi/setCurrentKaoJiBan', { orgId, id: office.id })
    } finally {
      wanted.value = undefined
    }
    getLogin.currentGeOfficeId = office.id
    isOpen.value = false
    onSwitch()
  }

  function showMore() {
    isOpen.value = false
    return go('kaoJiCenter')
  }

  return {
    isOpen,
    offices,
    hasFailed,
    load,
    current,
    marked: computed(() => wanted.value ?? current.value),
    switchItem,
    showMore,
  }
}
