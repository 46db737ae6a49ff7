import { isOnline, untilAwake } from '@/plugins/network'
import { Failure } from './requests'

type Ask = () => Promise<Response>

/** If no answer has begun after this time, the request is likely to be lost. */
const usualWait = 8_000

/** Sends the request a second time if no answer has come by then, and takes the answer that comes first. */
async function askTwice(ask: Ask): Promise<Response> {
  const first = ask()
  const late = new Promise<undefined>((resolve) => {
    setTimeout(resolve, usualWait)
  })
  return (await Promise.race([first, late])) ?? Promise.any([first, ask()])
}

/** Sends a request that does no harm twice: again if its answer is late, or if the phone has woken up before its network. */
export async function untilAnswered(ask: Ask): Promise<Response> {
  try {
    return await askTwice(ask)
  } catch (error) {
    if (await isOnline()) throw error
    await untilAwake()
    return askTwice(ask)
  }
}

/**
 * Sends a request that may do harm twice: once the network of a phone that wakes up is there, or else without one. Then
 * it fails at once, and has surely changed nothing. What takes longer, or meets a network after all, may have been sent.
 */
export async function sendOnce(ask: Ask): Promise<Response> {
  await untilAwake()
  // Not `isOnline`: to a phone, a network that it can't check is none.
  const wasCutOff = !navigator.onLine
  // Unlike `performance.now()`, this goes on while the phone sleeps.
  const start = Date.now()
  try {
    return await ask()
  } catch (error) {
    const isUnheard = wasCutOff && !navigator.onLine && Date.now() - start < 1000
    throw isUnheard ? new Failure('', 'unheard') : error
  }
}
