import { type Ref, ref } from 'vue'
import { tellError } from '@/app/errors'
import { useLatest } from './useLatest'

/**
 * What a screen shows of a reply: asked for at once, unless `isLater`, and by each `load`, as when a filter has changed.
 * Only the reply to the latest question counts. After a failure, of which the user is told, `LoadFailed` offers another
 * try.
 */
export function useLoaded<Value>(ask: () => Promise<Value>, { isLater = false } = {}) {
  const latest = useLatest()
  const value = ref() as Ref<Value | undefined>
  const hasFailed = ref(false)

  async function load() {
    try {
      value.value = await latest(ask())
      hasFailed.value = false
    } catch (error) {
      hasFailed.value = true
      tellError(error)
    }
  }
  if (!isLater) load()
  return { value, hasFailed, load }
}
