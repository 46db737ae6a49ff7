import {
  type Component,
  defineComponent,
  h,
  type InjectionKey,
  onActivated,
  onDeactivated,
  onMounted,
  onScopeDispose,
  provide,
  type Ref,
  reactive,
  ref,
  shallowReactive,
  watch,
} from 'vue'

/**
 * When the screen was last touched, in milliseconds since the page was opened, where, and on what. The keyboard's own key,
 * which sends a form, counts as a touch.
 */
export const lastTap = { at: 0, x: 0, y: 0, target: null as Element | null }
window.addEventListener(
  'pointerdown',
  ({ timeStamp, clientX, clientY, target }) =>
    Object.assign(lastTap, { at: timeStamp, x: clientX, y: clientY, target }),
  { capture: true, passive: true },
)
window.addEventListener(
  'keydown',
  ({ key, timeStamp }) => {
    if (key === 'Enter') lastTap.at = timeStamp
  },
  { capture: true },
)

/** Until when a `TapShield` lies over the whole screen, and over the spot that was tapped last. */
export const held = reactive({ screen: 0, spot: 0, x: 0, y: 0 })

/** Keeps the second tap of a double tap from taking back what the first has set. All else can be tapped at once. */
export function holdSpot(): void {
  Object.assign(held, { spot: lastTap.at + 280, x: lastTap.x, y: lastTap.y })
}

/**
 * To be called when something comes up or is uncovered: it takes no tap that was meant for what lay there before. The
 * second one of a double tap comes on the same spot. Elsewhere, whoever knows the app taps on what he expects as fast as
 * he can, so the rest waits only until it has moved into its place. What comes late, by itself or with a question isn't
 * `expected`, and takes no tap before it can have been seen.
 */
export function holdTaps(expected = performance.now() - lastTap.at < 300): void {
  held.screen = Math.max(held.screen, performance.now() + (expected ? 120 : 250))
  holdSpot()
}

/** Removes a row that a tap has chosen. The second one of a double tap leaves the row alone that moves into its place. */
export function takeOut<Row>(rows: Row[], position: number): Row {
  holdTaps()
  return rows.splice(position, 1)[0]
}

/** The ways to close what lies over the screen, in the order in which it was opened. */
const closers: (() => void)[] = []

/** Lets a back press close what was just opened in place of leaving the screen, until the returned function is called. */
export function closeOnBack(close: () => void): () => void {
  holdTaps()
  closers.push(close)
  return () => {
    const position = closers.lastIndexOf(close)
    if (position < 0) return
    closers.splice(position, 1)
    holdTaps()
  }
}

/** Closes what was opened last; false when nothing lies over the screen. */
export function closeTopmost(): boolean {
  const close = closers.at(-1)
  close?.()
  return close !== undefined
}

/** For a popup in a screen's own template: a back press closes it before it leaves the screen. */
export function useOverlay(isOpen: Ref<boolean>) {
  const isShown = ref(false)
  const show = () => {
    isShown.value = true
  }
  // A component that is added to a screen in view is mounted, but not activated.
  onMounted(show)
  onActivated(show)
  onDeactivated(() => {
    isShown.value = false
  })
  let release = () => {}
  watch(
    () => isOpen.value && isShown.value,
    (covers) => {
      release()
      if (covers) {
        release = closeOnBack(() => {
          isOpen.value = false
        })
      }
    },
    { flush: 'sync' },
  )
  onScopeDispose(() => release())
}

export interface Overlay {
  id: number
  frame: Component
  answer(value?: unknown): void
  /** See `useLeaveGuard`. */
  mayLeave?: () => boolean | Promise<boolean>
}

export const overlayKey: InjectionKey<Overlay> = Symbol('overlay')

/** The views that the app draws over the current screen. */
export const openOverlays = shallowReactive<Overlay[]>([])
let overlays = 0

/** Closes it unanswered, unless the user stays with what was typed there. */
async function dismiss({ mayLeave, answer }: Overlay): Promise<boolean> {
  if (mayLeave && !(await mayLeave())) return false
  answer()
  return true
}

/** Closes the views over the screen as back presses would; false where the user stays in one. */
export async function dismissOverlays(): Promise<boolean> {
  for (const overlay of [...openOverlays].reverse()) if (!(await dismiss(overlay))) return false
  return true
}

/**
 * Draws a component over the screen until it emits "answer"; resolves with what it answers, or with nothing when it
 * is closed by a back press or left with its screen.
 */
export function showOver<Answer>(view: Component, inputs: object): Promise<Answer | undefined> {
  return new Promise((resolve) => {
    const answer = (value?: unknown) => {
      release()
      const position = openOverlays.indexOf(overlay)
      if (position >= 0) openOverlays.splice(position, 1)
      resolve(value as Answer | undefined)
    }
    const frame = defineComponent(() => {
      provide(overlayKey, overlay)
      return () => h(view, { ...inputs, onAnswer: answer })
    })
    const overlay: Overlay = { id: ++overlays, frame, answer }
    const release = closeOnBack(() => dismiss(overlay))
    openOverlays.push(overlay)
  })
}
