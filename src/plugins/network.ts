import { Network } from '@capacitor/network'
import { isPhone } from './device'

export const isOnline = async () => (isPhone ? (await Network.getStatus()).connected : navigator.onLine)

export async function untilOnline(): Promise<void> {
  while (!(await isOnline())) await new Promise((resolve) => setTimeout(resolve, 100))
}
