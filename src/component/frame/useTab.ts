import { onActivated } from 'vue'
import type { TabName } from '@/service/session/shell'
import { entered } from '@/service/session/shell'

/**
 * Makes the calling screen the current bottom tab at each entry. `firstEntry` runs when the user comes from another
 * tab, or when a new user or institution took over; otherwise the screen stays as it was left. `everyEntry` follows
 * it, and takes up what other screens have changed.
 */
export function useTab(name: TabName, firstEntry?: () => unknown, everyEntry?: () => unknown) {
  onActivated(async () => {
    if (entered.NaviSwitch !== name) {
      entered.NaviSwitch = name
      await firstEntry?.()
    }
    await everyEntry?.()
  })
}
