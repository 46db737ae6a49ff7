import { lastTap } from '@/app/overlays'
import type { Id } from '@/records/id'
import { environment, getLogin } from '@/service/remote/environment'
import { Failure, req, TicketRefused } from '@/service/remote/requests'
import { getAccount } from './account'
import { requestTicket } from './signIn'

/** The ticket that was refused last, and the sign-in that replaces it: one serves all requests refused together. */
let last = { refused: '', renewed: Promise.resolve(''), failedAt: 0 }

const placeOf = (orgId: Id = 0, orgTeacherId: Id = 0) => (Number(orgId) > 0 ? `${orgId} ${orgTeacherId}` : '')

/** Signs the remembered user in anew. Only the ticket changes: user, institution and place there have to be the same. */
async function signInAgain(refused: string): Promise<string> {
  const { id, orgId, orgTeacherId } = getLogin
  // A guest's service knows nothing of the account.
  const account = environment.env === environment.iEnv && (await getAccount())
  if (!account) return ''
  const phone = String(account.cellPhone)
  const quiet = { quiet: true }
  const mayTry = await req('/user/autoLogin', { phone }, quiet)
  if (mayTry === null) throw new Failure()
  if (!mayTry) return ''
  const reply = await requestTicket(phone, account.pwd, orgId, quiet)
  const isSamePlace = placeOf(reply.currentOrgId, reply.orgTeacherId) === placeOf(orgId, orgTeacherId)
  if (String(reply.id) !== String(id) || !isSamePlace || getLogin.ticket !== refused) return ''
  getLogin.ticket = reply.ticket
  return reply.ticket
}

/**
 * Gives the ticket that takes the place of a refused one; none when the user has to sign in by hand. A sign-in that was
 * refused too isn't tried again before his next tap.
 */
export async function renewTicket(refused: string): Promise<string> {
  if (last.refused !== refused || last.failedAt < lastTap.at) {
    last = { refused, renewed: signInAgain(refused), failedAt: Number.POSITIVE_INFINITY }
  }
  const attempt = last
  try {
    const renewed = await attempt.renewed
    if (!renewed) attempt.failedAt = lastTap.at
    return renewed === getLogin.ticket ? renewed : ''
  } catch (error) {
    attempt.failedAt = lastTap.at
    if (error instanceof TicketRefused) return ''
    if (error instanceof Failure && !error.message) attempt.refused = ''
    throw error
  }
}
