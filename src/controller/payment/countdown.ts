import { computed, onScopeDispose, ref } from 'vue'
import { twoDigits } from '@/service/values/days'

/** Counts seconds down by the clock, so that it is right after a visit to another app too. No text before `start`. */
export function useCountdown() {
  const left = ref<number>()
  let timer: ReturnType<typeof setInterval> | undefined
  const stop = () => clearInterval(timer)
  onScopeDispose(stop)

  function start(seconds: number) {
    stop()
    left.value = seconds > 0 ? seconds : undefined
    if (!left.value) return
    const end = Date.now() + seconds * 1000
    timer = setInterval(() => {
      left.value = Math.max(0, Math.round((end - Date.now()) / 1000))
      if (left.value === 0) stop()
    }, 1000)
  }

  const text = computed(() => {
    if (left.value === undefined) return
    const [hours, minutes, seconds] = [left.value / 3600, (left.value / 60) % 60, left.value % 60].map(Math.floor)
    return `${hours}:${twoDigits(minutes)}:${twoDigits(seconds)}`
  })
  return { text, start }
}
