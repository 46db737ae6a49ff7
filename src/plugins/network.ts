import { Network } from '@capacitor/network'
import { isPhone } from './device'

export const isOnline = async () => (isPhone ? (await Network.getStatus()).connected : navigator.onLine)

/** Waits for a network, for at most so many milliseconds. */
export async function untilOnline(longest = Number.POSITIVE_INFINITY): Promise<void> {
  for (let waited = 0; waited < longest && !(await isOnline()); waited += 100) {
    await new Promise((resolve) => setTimeout(resolve, 100))
  }
}
