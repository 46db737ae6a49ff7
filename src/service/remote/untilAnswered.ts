import { isOnline, untilAwake } from '@/plugins/network'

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
