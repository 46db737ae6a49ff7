import { nextTick } from 'vue'

/** Gives the focus to the element with the id, as soon as the page shows what has just changed. */
export async function focus(id: string): Promise<void> {
  await nextTick()
  document.getElementById(id)?.focus()
}
