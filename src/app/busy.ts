import { computed, reactive } from 'vue'

const busy = reactive({
  works: new Set<symbol>(),
  /** The works that change nothing. */
  reads: new Set<symbol>(),
  /** What screens load to show: nobody needs it any more once the user leaves. */
  loads: new Set<symbol>(),
  text: undefined as string | undefined,
})

/** Whether the loading overlay covers the screen, and what it says. */
export const overlay = computed(() => ({
  shown: busy.works.size + busy.reads.size > 0 || busy.text !== undefined,
  text: busy.text,
}))

const during =
  (kind: 'works' | 'reads' | 'loads') =>
  async <T>(work: T | Promise<T>): Promise<T> => {
    const own = Symbol()
    busy[kind].add(own)
    try {
      return await work
    } finally {
      busy[kind].delete(own)
    }
  }

/** Keeps the overlay up while the work is under way. */
export const whileBusy = during('works')

/** The same for a request that changes nothing. */
export const whileReading = during('reads')

const whileLoads = during('loads')

/**
 * For what a screen loads, and is no longer needed when it is left. While it loads quietly, as the next page of a list,
 * rows can be tapped: then the overlay is up for what the tap has asked for. A load that first waits for something
 * else isn't counted: its screen can't be left before the answer.
 */
export const whileLoadingScreen = <T>(work: T | Promise<T>): Promise<T> =>
  busy.reads.size ? whileLoads(work) : Promise.resolve(work)

/** Takes the overlay from a screen that is only loading, so that it can be left; answers whether it did. */
export function stopWaiting(): boolean {
  if (busy.works.size || busy.text !== undefined || !busy.loads.size) return false
  busy.reads.clear()
  busy.loads.clear()
  return true
}

/** Changes the text of the overlay. Outside `whileLoading` it also puts it up, until `hideLoading`. */
export function showLoading(text = '') {
  busy.text = text
}

export function hideLoading() {
  busy.text = undefined
}

/** Keeps the overlay up, with its text, while the work is under way; requests that end meanwhile leave it. */
export async function whileLoading<T>(text: string, work: () => Promise<T>): Promise<T> {
  showLoading(text)
  try {
    return await work()
  } finally {
    hideLoading()
  }
}
