/** What the pages share that scroll through a long list of the service. */

let answeredAt = 0

/** Answers every request in the service's place. */
export function answerWith(reply: (params: Record<string, number>, address: string) => unknown) {
  window.fetch = async (address, request) => {
    const body = JSON.stringify(reply(JSON.parse(String(request?.body)), String(address)))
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
