/*
 * Counts down with a chain of one-second timeouts, each of which sets the next. The chain isn't
 * renewed after a swipe, and it is cut when the screen is left. gohome is the common way out for
 * the end of the countdown and the back press.
 */
import { onActivated, onDeactivated, ref } from 'vue'
import { useGoBack, useScreen } from '@/app/history'
import { Alert } from '@/app/prompts'
import { settings } from '@/app/settings'
import type { Slide } from '@/records/advertisement'
import { openNamed } from '@/service/session/links'
import { loginJumpTo } from '@/service/session/permissions'

const usualSeconds = 5

/** Shows the institution's slides after the sign-in, and goes on to the first tab when the countdown ends. */
export function advertisementCtrl() {
  const { imgList, countDown, switchDown } = useScreen('advertisement').inputs
  // A countDown of 0 counts as not given and becomes five as well.
  const secondsLeft = ref(countDown || usualSeconds)
  /** False once the teacher swipes: who looks at the slides isn't hurried. */
  const isCounting = ref(true)
  let tick: ReturnType<typeof setTimeout>

  useGoBack(gohome)
  onActivated(count)
  // Without this the countdown would go on beneath a screen opened from a slide and lead away from
  // it.
  onDeactivated(() => clearTimeout(tick))

  function count() {
    tick = setTimeout(() => {
      secondsLeft.value--
      if (secondsLeft.value === 0) return gohome()
      if (isCounting.value) count()
    }, 1000)
  }

  function gohome() {
    // Stops the pending tick, so that leaving early isn't followed by a second call when the time
    // is up.
    clearTimeout(tick)
    isCounting.value = false
    return loginJumpTo()
  }

  function slideHasChanged() {
    isCounting.value = false
  }

  // The two marks are independent: a slide with both opens its screen first and then the mini
  // program.
  async function stopautoclick({ isClick, jumpRoute, id, isGoMiniProgram, path = '' }: Slide) {
    if (isClick && jumpRoute) {
      await openNamed(jumpRoute, { id })
    }
    if (!isGoMiniProgram) return
    // Imported here, so this screen asks for the plugin only when a slide needs it.
    const { openMiniProgram } = await import('@/plugins/wechat')
    try {
      await openMiniProgram({ userName: settings.mallMiniProgram, path })
    } catch (error) {
      await Alert(`Failed: ${error instanceof Error ? error.message : error}`)
    }
  }

  return {
    slides: imgList,
    switchDown: switchDown || usualSeconds,
    secondsLeft,
    isCounting,
    gohome,
    slideHasChanged,
    stopautoclick,
  }
}
