import { onActivated, onDeactivated, onScopeDispose, type Ref, ref } from 'vue'
import { addDays, currentDay, startOfDay } from '@/service/values/days'

/**
 * Today as yyyy/MM/dd. A screen can stay open for days, so the day is read again at midnight, and when the app or the
 * screen comes back; it doesn't change while the screen is covered, or the phone asleep.
 */
export function useToday(): Readonly<Ref<string>> {
  const today = ref('')
  let midnight: ReturnType<typeof setTimeout>
  function read() {
    today.value = currentDay()
    clearTimeout(midnight)
    midnight = setTimeout(() => document.hidden || read(), startOfDay(addDays(new Date(), 1)).getTime() - Date.now())
  }
  function follow() {
    read()
    document.addEventListener('visibilitychange', read)
  }
  function stop() {
    clearTimeout(midnight)
    document.removeEventListener('visibilitychange', read)
  }

  follow()
  onActivated(follow)
  onDeactivated(stop)
  onScopeDispose(stop)
  return today
}
