import {
  type Component,
  markRaw,
  onActivated,
  onDeactivated,
  onScopeDispose,
  type Ref,
  ref,
  shallowReactive,
  watch,
} from 'vue'

/** How many sheets, popups and prompts have come up: each raises the `TapShield` anew. */
export const openings = ref(0)

/** What has just come up takes no tap for a moment, neither on it nor beside it. */
export function holdTaps(): void {
  openings.value++
}

/** The ways to close what lies over the screen, in the order in which it was opened. */
const closers: (() => void)[] = []

/** Lets a back press close what was just opened in place of leaving the screen, until the returned function is called. */
export function closeOnBack(close: () => void): () => void {
  holdTaps()
  closers.push(close)
  return () => {
    const position = closers.lastIndexOf(close)
    if (position >= 0) closers.splice(position, 1)
  }
}

/** Closes what was opened last; false when nothing lies over the screen. */
export function closeTopmost(): boolean {
  const close = closers.pop()
  close?.()
  return close !== undefined
}

/** For a popup in a screen's own template: a back press closes it before it leaves the screen. */
export function useOverlay(isOpen: Ref<boolean>) {
  const isShown = ref(false)
  onActivated(() => {
    isShown.value = true
  })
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
  view: Component
  inputs: object
  answer(value: unknown): void
}

/** The views that the app draws over the current screen. */
export const openOverlays = shallowReactive<Overlay[]>([])
let overlays = 0

/**
 * Draws a component over the screen until it emits "answer"; resolves with what it answers, or with nothing when it
 * is closed by a back press or left with its screen.
 */
export function showOver<Answer>(view: Component, inputs: object): Promise<Answer | undefined> {
  return new Promise((resolve) => {
    const id = ++overlays
    const answer = (value?: unknown) => {
      release()
      const position = openOverlays.findIndex((overlay) => overlay.id === id)
      if (position >= 0) openOverlays.splice(position, 1)
      resolve(value as Answer | undefined)
    }
    const release = closeOnBack(() => answer())
    openOverlays.push({ id, view: markRaw(view), inputs, answer })
  })
}
