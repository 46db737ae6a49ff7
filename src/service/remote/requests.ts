import type { Confirmation } from '#contracts/contract'
import type { AddingPath, ParamsOf, ReadPath, ReplyOf, WritePath } from '#contracts/index'
import { whileBusy, whileReading } from '@/app/busy'
import { untilAwake } from '@/plugins/network'
import type { Id } from '@/records/id'
import { announce } from './announcements'
import { deeds } from './deeds'
import { getLogin } from './environment'
import { askIfUnanswered, noteWrite } from './unanswered'
import { untilAnswered } from './untilAnswered'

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
  constructor(
    message?: string,
    /**
     * Why nothing can have been changed: the service has turned the request down, or has never listened to it. What
     * comes with a status from 500 on may be a gateway's.
     */
    readonly unmade?: 'refused' | 'unheard',
  ) {
    super(message)
  }
}

/** The exchange of a change broke off without an answer from the service, which may have made the change. */
export class LostReply extends Failure {
  override name = 'LostReply'
}

/** The service no longer accepts the sign-in. */
export class TicketRefused extends Error {
  override name = 'TicketRefused'
  /** The message is what the service says of signing in anew. */
  constructor(
    readonly ticket: string,
    message = '',
  ) {
    super(message)
  }
}

const longestWait = 30_000

/** Never asked twice: a second ticket would make the first one invalid, and news are handed out only once. */
const askedOnce = [
  '/user/login',
  '/user/experience',
  '/organization/getorginfolistbyuserid',
  '/homepage/getWorkRemarks',
]

/** The requests with which a sign-in begins. They carry no ticket. */
const signingIn = ['/user/autoLogin', '/user/login']

/** Signs the remembered user in again, and gives his new ticket; none when he has to sign in by hand. */
async function renew(ticket: string): Promise<string> {
  try {
    const { renewTicket } = await import('@/service/session/renewTicket')
    return await renewTicket(ticket)
  } catch (error) {
    const reason = error instanceof Refusal || error instanceof Failure ? error.message : ''
    throw reason ? new TicketRefused(ticket, reason) : new Failure('', 'unheard')
  }
}

/** Sends a request with the ticket of the sign-in, and once more with a new one if the service no longer accepts that. */
export async function sendSigned<Reply extends { status: number }>(
  path: string,
  send: (ticket: string) => Promise<Reply>,
): Promise<Reply> {
  const ticket = signingIn.includes(path) ? '' : getLogin.ticket
  const reply = await send(ticket)
  if (reply.status !== 401) return reply
  const renewed = ticket && path !== '/user/logout' && (await renew(ticket))
  if (!renewed) throw new TicketRefused(ticket)
  const second = await send(renewed)
  if (second.status === 401) throw new TicketRefused(renewed)
  return second
}

/**
 * Sends a request that may do harm twice: once the network of a phone that wakes up is there, or else without one. Then
 * it fails at once, and has surely changed nothing. What takes longer, or meets a network after all, may have been sent.
 */
async function sendOnce(ask: () => Promise<Response>): Promise<Response> {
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

/** Their reply is a text, which the service may send bare. */
const answeredInText = ['/QRCode/create', '/admin/updateZhiChu']

function parsed(path: string, body: string) {
  try {
    return JSON.parse(body || 'null')
  } catch {
    // What begins like this is half a reply, or a page in its place.
    return answeredInText.includes(path) && !/^["{[<]/.test(body) ? body : undefined
  }
}

interface Exchange {
  isRead?: boolean
  confirmedBy?: string
  storesNothing?: boolean
}

async function exchange(path: string, params: unknown, sent: Exchange): Promise<unknown> {
  const { isRead, confirmedBy, storesNothing } = sent
  function post(ticket: string) {
    const request = {
      method: 'POST',
      headers: { 'content-type': 'application/json', ticket },
      body: JSON.stringify(params),
      signal: AbortSignal.timeout(longestWait),
    }
    const ask = () => fetch(getLogin.url + path, request)
    if (!isRead) return sendOnce(ask)
    return askedOnce.includes(path) ? ask() : untilAnswered(ask)
  }
  const response = await sendSigned(path, post).catch((error) => {
    throw error instanceof Failure || error instanceof TicketRefused ? error : new Failure()
  })
  const reply = await response
    .text()
    .then((body) => parsed(path, body.trim()))
    .catch(() => undefined)
  if (!response.ok || reply === undefined) {
    throw new Failure(reply?.message, reply?.message && response.status < 500 ? 'refused' : undefined)
  }
  if (reply?.errorMsg || reply?.error) throw new Refusal(reply.errorMsg ?? '', reply.error ?? '', reply)
  // Loaded now, as it is too large for the first script.
  const { withEmpties, isGone, confirms, changesOf } = await import('./replies').catch(() =>
    Promise.reject(new Failure()),
  )
  const whole = withEmpties(path, reply)
  if (isRead && isGone(path, whole)) throw new Refusal('该内容不存在或已被删除', '', {})
  if (!isRead && !confirms(path, whole, confirmedBy)) throw new Refusal('', '', Object(whole))
  if (!storesNothing) announce(...changesOf(path))
  return whole
}

interface Options {
  /** Background work: the loading overlay doesn't cover the screen. */
  quiet?: boolean
}

/**
 * Asks the service and gives its reply. A refusal or a broken exchange is thrown; the app tells the user of those
 * that nobody catches.
 */
export function req<P extends ReadPath>(path: P, params: ParamsOf<P>, { quiet }: Options = {}) {
  const reply = exchange(path, params, { isRead: true }) as Promise<ReplyOf<P>>
  return quiet ? reply : whileReading(reply)
}

interface WriteOptions extends Options {
  /** In place of what confirms the path's other writes, by its contract. */
  confirmedBy?: string
  /** This request only checks, signs in or has a code sent: when it breaks off, the user can simply try again. */
  storesNothing?: boolean
  /** The student whose money it is, where the request doesn't have his `enrollId` at its top. */
  enrollId?: Id
}

function send(path: string, params: unknown, options: WriteOptions) {
  const reply = exchange(path, params, options)
  return options.quiet ? reply : whileBusy(reply)
}

const countsTwice = (path: string): path is AddingPath => path in deeds

async function write(path: WritePath, params: unknown, options: WriteOptions) {
  const ended = countsTwice(path) ? noteWrite(path, options.enrollId) : undefined
  let isAnswered = true
  try {
    return await send(path, params, options)
  } catch (error) {
    if (!(error instanceof Failure) || error.unmade) throw error
    isAnswered = false
    throw new LostReply(error.message)
  } finally {
    ended?.(isAnswered)
  }
}

/**
 * Sends a change and gives its reply; the screens that show what it changes load again. One that the service doesn't
 * confirm is refused, and one that gets no answer is a `LostReply`, so that the user is told. If that one counts twice, he
 * is asked before the next of its kind is sent.
 */
export async function change<P extends WritePath>(
  path: P,
  params: ParamsOf<P>,
  given: WriteOptions & { confirmedBy?: Confirmation<ReplyOf<P>> } = {},
) {
  const options: WriteOptions = { enrollId: Object(params).enrollId, ...given }
  const { storesNothing, enrollId } = options
  // Without a question there must be no `await` here: the overlay has to be up before a second tap.
  const question = countsTwice(path) && askIfUnanswered(path, enrollId)
  if (question) await question
  return (await (storesNothing ? send : write)(path, params, options)) as ReplyOf<P>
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
