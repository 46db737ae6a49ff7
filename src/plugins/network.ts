import { Network } from '@capacitor/network'
import { isPhone } from './device'

/** Whether the phone takes its network for one that works. */
export const isOnline = async () => (isPhone ? (await Network.getStatus()).connected : navigator.onLine)

/** Also true on a network that Android couldn't check: the service can often be reached there all the same. */
export const hasNetwork = async () =>
  isPhone ? (await Network.getStatus()).connectionType !== 'none' : navigator.onLine

async function until(isReached: () => Promise<boolean>, longest: number): Promise<void> {
  for (let waited = 0; waited < longest && !(await isReached()); waited += 100) {
    await new Promise((resolve) => setTimeout(resolve, 100))
  }
}

export const untilConnected = () => until(hasNetwork, Number.POSITIVE_INFINITY)

/** While a phone wakes up, its network can be gone for this long. */
const longestWaking = 5_000
let shownAt = 0
document.addEventListener('visibilitychange', () => {
  shownAt = Date.now()
})

/** Waits for the network of a phone that has just been taken up again; one in use knows at once that it has none. */
export const untilAwake = () => until(isOnline, shownAt + longestWaking - Date.now())
