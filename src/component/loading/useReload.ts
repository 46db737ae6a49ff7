import { nextTick, onActivated, onDeactivated, onScopeDispose, watch } from 'vue'
import type { Topic } from '#contracts/contract'
import { whileLoadingScreen } from '@/app/busy'
import { revisionOf } from '@/service/remote/announcements'
import { tellLoadError } from '@/service/remote/errors'

/** When what a screen shows is loaded again. After a change whose reply was lost it always is. */
export interface Reloading {
  /** When one of these topics is announced. */
  shows?: Topic[]
  /** Whenever the user comes back to the screen. */
  onEveryEntry?: boolean
}

/**
 * Calls `reload` when what the calling screen shows is out of date: at once while it is shown, else at its next entry.
 * `useLoaded` and `usePagedList` do this by themselves.
 */
export function useReload(reload: () => unknown, { shows = [], onEveryEntry = false }: Reloading = {}) {
  const revision = () => revisionOf(shows)
  let loaded: number | undefined = revision()
  let isShown = true

  /** To be called when the screen loads by itself: that covers all that has changed so far. */
  function markFresh() {
    loaded = revision()
  }

  async function catchUp() {
    // By the next tick the screen may have loaded by itself, or have been left.
    await nextTick()
    if (!isShown || loaded === revision()) return
    markFresh()
    try {
      await whileLoadingScreen(reload())
    } catch (error) {
      // The next entry tries again.
      loaded = undefined
      tellLoadError(error)
    }
  }

  /** To be called when the screen has to load something else. */
  function markOutdated() {
    loaded = undefined
    catchUp()
  }

  function leave() {
    isShown = false
    if (onEveryEntry) loaded = undefined
  }

  // Whoever made the change goes on first: he may load what he shows by himself, or leave.
  watch(revision, () => setTimeout(catchUp))
  onActivated(() => {
    isShown = true
    return catchUp()
  })
  onDeactivated(leave)
  onScopeDispose(leave)
  return { markFresh, markOutdated }
}
