import { type Ref, ref } from 'vue'
import { tellLoadError } from '@/service/remote/errors'
import { tellOfLoad } from './quietLoads'
import { useLatest } from './useLatest'
import { type Reloading, useReload } from './useReload'

interface Options extends Reloading {
  /** Nothing is asked for before the first `load`. */
  isLater?: boolean
  /** The user edits what is loaded: only `load` asks again, so that no input is overwritten. */
  fillsForm?: boolean
}

/**
 * What a screen shows of a reply: asked for at once, when it is out of date, and by each `load`, as when a filter has
 * changed. Only the reply to the latest question counts. While it is on its way without the loading overlay, a `LongList`
 * shows that by itself. After a failure, of which the user is told, `LoadFailed` offers another try.
 */
export function useLoaded<Value>(ask: () => Promise<Value>, { isLater, fillsForm, ...reloading }: Options = {}) {
  const latest = useLatest()
  const value = ref() as Ref<Value | undefined>
  const hasFailed = ref(false)
  const isLoading = ref(false)
  tellOfLoad(isLoading)
  let wasAsked = false
  const { markFresh } = useReload(() => wasAsked && !fillsForm && load(), reloading)

  async function load() {
    wasAsked = true
    markFresh()
    isLoading.value = true
    try {
      value.value = await latest(ask())
      hasFailed.value = false
    } catch (error) {
      hasFailed.value = true
      tellLoadError(error)
    } finally {
      isLoading.value = false
    }
  }
  if (!isLater) load()
  return { value, hasFailed, isLoading, load }
}
