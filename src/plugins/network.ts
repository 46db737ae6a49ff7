import { Network } from '@capacitor/network'
import { isPhone } from './device'

export const isOnline = async () => (isPhone ? (await Network.getStatus()).connected : navigator.onLine)

/** Waits for a network, for at most so many milliseconds. */
export async function untilOnline(longest = Number.POSITIVE_INFINITY): Promise<void> {
  for (let waited = 0; waited < longest && !(await isOnline()); waited += 100) {
    await new Promise((resolve) => setTimeout(resolve, 100))
  }
}

/** While a phone wakes up, its network can be gone for this long. */
const longestWaking = 5_000
let shownAt = 0
document.addEventListener('visibilitychange', () => {
  shownAt = Date.now()
})

/** Waits for the network of a phone that has just been taken up again; one in use knows at once that it has none. */
export const untilAwake = () => untilOnline(shownAt + longestWaking - Date.now())
