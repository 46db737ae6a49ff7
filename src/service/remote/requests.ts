import type { ParamsOf, ReadPath, ReplyOf, WritePath } from '#contracts/index'
import { whileBusy } from '@/app/busy'
import { getLogin } from './environment'

/** The service understood the request and refuses it; the message is its text for the user. */
export class Refusal extends Error {
  override name = 'Refusal'
  constructor(
    message: string,
    /** Such as "PHONE_ERROR". */
    readonly code: string,
    readonly reply: Record<string, unknown>,
  ) {
    super(message)
  }
}

/** The exchange with the service broke off; the message is the service's text, where there was one. */
export class Failure extends Error {
  override name = 'Failure'
}

/** The exchange of a change broke off without a word from the service, which may have made the change. */
export class LostReply extends Failure {
  override name = 'LostReply'
}

/** The service no longer accepts the sign-in. */
export class TicketRefused extends Error {
  override name = 'TicketRefused'
}

const longestWait = 30_000

async function exchange(path: string, params: unknown): Promise<unknown> {
  let response: Response
  try {
    response = await fetch(getLogin.url + path, {
      method: 'POST',
      headers: { 'content-type': 'application/json', ticket: getLogin.ticket },
      body: JSON.stringify(params),
      signal: AbortSignal.timeout(longestWait),
    })
  } catch {
    throw new Failure()
  }
  const reply = await response
    .text()
    .then((body) => JSON.parse(body.trim() || 'null'))
    .catch(() => undefined)
  if (response.status === 401) throw new TicketRefused()
  if (!response.ok || reply === undefined) throw new Failure(reply?.message)
  if (reply?.errorMsg || reply?.error) throw new Refusal(reply.errorMsg ?? '', reply.error ?? '', reply)
  return reply
}

interface Options {
  /** Background work: the loading overlay doesn't cover the screen. */
  quiet?: boolean
}

function send(path: string, params: unknown, { quiet }: Options) {
  const reply = exchange(path, params)
  return quiet ? reply : whileBusy(reply)
}

/**
 * Asks the service and gives its reply. A refusal or a broken exchange is thrown; the app tells the user of those
 * that nobody catches.
 */
export function req<P extends ReadPath>(path: P, params: ParamsOf<P>, options: Options = {}) {
  return send(path, params, options) as Promise<ReplyOf<P>>
}

interface WriteOptions extends Options {
  /** This request only checks, or signs in: when it breaks off, nothing can have been made. */
  storesNothing?: boolean
}

interface Confirmation<Reply> {
  /**
   * The field of the reply that is set when the change was made. "truthyReply": a reply that isn't empty and has no
   * false `result`; "anyReply": every reply that is no refusal.
   */
  confirmedBy: (keyof NonNullable<Reply> & string) | 'truthyReply' | 'anyReply'
}

function confirms(reply: unknown, confirmedBy: string): boolean {
  if (confirmedBy === 'anyReply' || reply === true) return true
  const fields = Object(reply)
  return Boolean(confirmedBy === 'truthyReply' ? reply && fields.result !== false : fields[confirmedBy])
}

/** A reply that is true, or has a `result`, speaks for itself; of any other the caller says what confirms it. */
type ChangeOptions<Reply> = [Reply] extends [boolean | { result: unknown }]
  ? [options?: WriteOptions & Partial<Confirmation<Reply>>]
  : [options: WriteOptions & Confirmation<Reply>]

/**
 * Sends a change and gives its reply. One that the service doesn't confirm is refused, and one that gets no answer is a
 * `LostReply`, so that the user is told.
 */
export async function change<P extends WritePath>(path: P, params: ParamsOf<P>, ...given: ChangeOptions<ReplyOf<P>>) {
  const { confirmedBy = 'result', storesNothing, ...options }: WriteOptions & { confirmedBy?: string } = given[0] ?? {}
  const reply = await send(path, params, options).catch((error) => {
    throw error instanceof Failure && !error.message && !storesNothing ? new LostReply() : error
  })
  if (!confirms(reply, confirmedBy)) throw new Refusal('', '', Object(reply))
  return reply as ReplyOf<P>
}

/** Fetches a plain address: the body, parsed where it is JSON, or false on any failure. */
export async function reqGet<Body = unknown>(address: string): Promise<{ data: Body } | false> {
  try {
    const response = await fetch(address, { signal: AbortSignal.timeout(longestWait) })
    if (!response.ok) return false
    const text = await response.text()
    try {
      return { data: JSON.parse(text) }
    } catch {
      return { data: text as Body }
    }
  } catch {
    return false
  }
}
