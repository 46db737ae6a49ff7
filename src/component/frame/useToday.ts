import { onActivated, onDeactivated, onScopeDispose, type Ref, ref } from 'vue'
import { currentDay } from '@/service/values/days'

/**
 * Today as yyyy/MM/dd. A screen can stay open for days, so the day is read again when the app or the screen comes
 * back; it doesn't change while the screen is covered.
 */
export function useToday(): Readonly<Ref<string>> {
  const today = ref('')
  function read() {
    today.value = currentDay()
  }
  function follow() {
    read()
    document.addEventListener('visibilitychange', read)
  }
  const stop = () => document.removeEventListener('visibilitychange', read)

  follow()
  onActivated(follow)
  onDeactivated(stop)
  onScopeDispose(stop)
  return today
}
