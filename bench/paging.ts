/** What the pages share: the service's replies, and how a long list is scrolled through. */

let answeredAt = 0

/** A reply as it comes from the network: encoding it is no work of the phone's. */
export const encoded = (reply: unknown) => new TextEncoder().encode(JSON.stringify(reply))

/** Answers every request in the service's place. */
export function answerWith(reply: (params: Record<string, number>, address: string) => unknown) {
  window.fetch = async (address, request) => {
    const body = encoded(reply(JSON.parse(String(request?.body)), String(address)))
    answeredAt = performance.now()
    return new Response(body)
  }
}

export const pause = (milliseconds = 0) => new Promise((resolve) => setTimeout(resolve, milliseconds))

export async function moreThan(count: number, rows: HTMLCollection) {
  while (rows.length <= count) await new Promise(requestAnimationFrame)
}

/** Scrolls to the end. How long the last page takes from the service's answer until it is drawn, against the second. */
export async function lastToSecond(rows: HTMLCollection, total: number): Promise<number> {
  const times: number[] = []
  await moreThan(0, rows)
  const content = rows[0].closest('main')!
  while (rows.length < total) {
    await pause(100)
    content.scrollTop = content.scrollHeight
    await moreThan(rows.length, rows)
    await pause()
    times.push(performance.now() - answeredAt)
  }
  return times.at(-1)! / times[0]
}
