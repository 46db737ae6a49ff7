import { computed, reactive } from 'vue'

const busy = reactive({ requests: 0, text: undefined as string | undefined })

/** Whether the loading overlay covers the screen, and what it says. */
export const overlay = computed(() => ({ shown: busy.requests > 0 || busy.text !== undefined, text: busy.text }))

/** Keeps the overlay up while the work is under way. */
export async function whileBusy<T>(work: Promise<T>): Promise<T> {
  busy.requests++
  try {
    return await work
  } finally {
    busy.requests--
  }
}

/** Puts up the overlay, or changes its text, until `hideLoading`; requests that end meanwhile leave it. */
export function showLoading(text = '') {
  busy.text = text
}

export function hideLoading() {
  busy.text = undefined
}

/** Keeps the overlay up, with its text, while the work is under way. */
export async function whileLoading<T>(text: string, work: () => Promise<T>): Promise<T> {
  showLoading(text)
  try {
    return await work()
  } finally {
    hideLoading()
  }
}
