import { type ComponentInternalInstance, computed, getCurrentInstance, type Ref } from 'vue'
import { overlay } from '@/app/busy'

const loadsOf = new WeakMap<ComponentInternalInstance, Ref<boolean>[]>()

/** Lets the lists beneath the calling component show that it loads. */
export function tellOfLoad(isLoading: Ref<boolean>) {
  const owner = getCurrentInstance()
  if (owner) loadsOf.set(owner, [...(loadsOf.get(owner) ?? []), isLoading])
}

/** Whether the nearest component above that loads with `useLoaded` is doing so, without the overlay over the screen. */
export function useQuietLoading() {
  let owner = getCurrentInstance()!.parent
  while (owner && !loadsOf.has(owner)) owner = owner.parent
  const loads = owner ? loadsOf.get(owner)! : []
  return computed(() => !overlay.value.shown && loads.some(({ value }) => value))
}
