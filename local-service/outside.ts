/*
 * Turns the modules of a folder into web endpoints: a default export describes what a group shows,
 * and each other export becomes a deed that can be posted to. The handler serves the page, the
 * stream of pushes and the data to show, and looks up the remaining paths among the deeds. The two
 * maps of deeds mirror each other, so a button built with a function goes out as an address and
 * comes back as a call.
 */
import { Refused } from './context'
import { type Handler, readBody } from './http'
import page from './outside.html?raw'
import { listenToPush } from './push'
import { type Deed, type People, sides } from './sections'
import type { Service } from './service'

const files = import.meta.glob<{ default: People } & Record<string, Deed>>(['./outside/*.ts', '!**/*.test.ts'], {
  eager: true,
})

const everybody = new Map<string, People>()
const deeds = new Map<string, Deed>()
const addresses = new Map<Deed, string>()
// The file "./outside/brands.ts" gives the group "brands", and its answerApplication gets
// "/outside/brands/answerApplication". A helper that shouldn't be reachable must therefore stay
// unexported.
for (const [file, { default: people, ...itsDeeds }] of Object.entries(files)) {
  const group = /(\w+)\.ts$/.exec(file)![1]
  everybody.set(group, people)
  for (const [name, deed] of Object.entries(itsDeeds)) {
    deeds.set(`/outside/${group}/${name}`, deed)
    addresses.set(deed, `/outside/${group}/${name}`)
  }
}

/** Where a deed is posted. */
export function addressOf(deed: Deed): string {
  // The lookup goes by the function itself, so a wrapped or bound copy of a deed isn't found.
  const address = addresses.get(deed)
  if (!address) throw new Error(`${deed.name} isn't exported by a file of outside/`)
  return address
}

/** The service reads moments in its own time zone. A phone tells of its zone when it begins to listen for pushes. */
function warnOfOtherZone(phoneOffset: string | null) {
  const ownOffset = new Date().getTimezoneOffset()
  if (phoneOffset === null || Number(phoneOffset) === ownOffset) return
  // getTimezoneOffset counts minutes behind UTC, so the sign is turned: -480 becomes "UTC+8" and
  // 300 becomes "UTC-5".
  const zone = (offset: number) => `UTC${offset > 0 ? '' : '+'}${-offset / 60}`
  console.warn(
    `手机的时区（${zone(Number(phoneOffset))}）与本地服务的（${zone(ownOffset)}）不同，日期会差一天。请以手机的时区启动，如 TZ=Asia/Shanghai npm start`,
  )
}

/** Plays the people outside the app at `/outside`: each file of `outside/` is one group of them. */
export function serveOutside(services: Record<string, Service>): Handler {
  const all = Object.values(services)

  return async (request, response, next) => {
    const { pathname, searchParams } = new URL(request.url!, 'http://local')
    // A missing or unknown name falls back to the first service.
    const service = services[searchParams.get('service') ?? ''] ?? all[0]
    const answer = (body: unknown) => {
      const text = JSON.stringify(body, (key, value) => (key === 'deed' ? addressOf(value) : value))
      response.writeHead(200, { 'content-type': 'application/json; charset=utf-8' }).end(text)
    }

    switch (pathname) {
      case '/outside':
      case '/outside/':
        return response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' }).end(page)
      case '/outside/events':
        warnOfOtherZone(searchParams.get('timezoneOffset'))
        // The newline sends the headers off at once, so the listener knows that the stream is open
        // before anything is pushed.
        response.writeHead(200, { 'content-type': 'text/event-stream', 'cache-control': 'no-store' }).write('\n')
        for (const each of all) {
          const stop = listenToPush(each, (pushed) => response.write(`data: ${JSON.stringify(pushed)}\n\n`))
          // Each service has its own listener, and each is stopped when the connection closes.
          response.on('close', stop)
        }
        return
      case '/outside/faults':
        return answer(all.flatMap(({ faults }) => faults))
      case '/outside/shown':
        return answer({
          services: Object.keys(services),
          sides,
          groups: Array.from(everybody, ([name, { side, title }]) => ({ name, side, title })),
          sections: everybody.get(searchParams.get('group') ?? '')?.sections(service) ?? [],
        })
    }

    const deed = deeds.get(pathname)
    if (!deed || request.method !== 'POST') return next()
    try {
      answer({ result: await deed(service, JSON.parse((await readBody(request)).toString())) })
    } catch (error) {
      // A refusal is an expected outcome and is answered as one. Other errors go up to inTurn,
      // which answers with status 400.
      if (!(error instanceof Refused)) throw error
      answer({ refusal: error.message })
    }
  }
}
