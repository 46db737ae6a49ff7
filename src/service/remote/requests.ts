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

/** The service no longer accepts the sign-in. */
export class TicketRefused extends Error {
  override name = 'TicketRefused'
}

const longestWait = 30_000

async function exchange(path: string, params: object): Promise<unknown> {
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
  const reply = await response.json().catch(() => undefined)
  if (response.status === 401) throw new TicketRefused()
  if (!response.ok || reply === undefined) throw new Failure(reply?.message)
  if (reply?.errorMsg || reply?.error) throw new Refusal(reply.errorMsg ?? '', reply.error ?? '', reply)
  return reply
}

/**
 * Sends one request to the service and gives its reply. A refusal or a broken exchange is thrown; the app tells
 * the user of those that nobody catches. Unless the request is quiet, the loading overlay covers the screen.
 */
export function req<Reply = unknown>(path: string, params: object = {}, { quiet = false } = {}): Promise<Reply> {
  const reply = exchange(path, params) as Promise<Reply>
  return quiet ? reply : whileBusy(reply)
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
