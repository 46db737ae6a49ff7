import { currentScreen } from '@/app/history'
import { lastTap } from '@/app/overlays'
import { prompt } from '@/app/prompts'
import type { Id } from '@/records/id'
import { environment, getLogin } from '@/service/remote/environment'
import { tellError } from '@/service/remote/errors'
import { Failure, Refusal, req, TicketRefused } from '@/service/remote/requests'
import { getAccount } from './account'
import { requestTicket } from './signIn'

/** The ticket that was refused last, and the one in its place: one sign-in serves all requests refused together. */
let last = { refused: '', renewed: Promise.resolve('') }

/** Stands in for the refused ticket while the user is asked: the requests end, and lead to no login screen. */
const inQuestion = 'in question'

/** When the tap was made by which the user chose to stay without a sign-in. */
let stayedAt: number | undefined

const hasExpired = '登录已失效，请重新登录'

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
  if (!reply?.ticket) throw new Failure()
  const isSamePlace = placeOf(reply.currentOrgId, reply.orgTeacherId) === placeOf(orgId, orgTeacherId)
  if (String(reply.id) !== String(id) || !isSamePlace || getLogin.ticket !== refused) return ''
  getLogin.ticket = reply.ticket
  return reply.ticket
}

/** Only the user knows what his open form is worth, so he decides when to leave it for the login screen. */
async function askToSignIn(refused: string, reason: string): Promise<void> {
  getLogin.ticket = inQuestion
  const text = [hasExpired, reason].filter(Boolean).join('\n')
  const answer = await prompt({ title: '提示', text, buttons: ['留在本页', '重新登录'], outlastsScreen: true })
  getLogin.ticket = refused
  last.refused = ''
  if (answer === '重新登录') await tellError(new TicketRefused(refused))
  else stayedAt = lastTap.at
}

async function renew(refused: string): Promise<string> {
  let reason = ''
  try {
    const renewed = await signInAgain(refused)
    if (renewed) return renewed
  } catch (error) {
    const hasReason = error instanceof Refusal || (error instanceof Failure && error.message)
    // Where the service says nothing, the next try may do.
    if (!hasReason && !(error instanceof TicketRefused)) throw error
    reason = (error as Error).message
  }
  const isOver = getLogin.ticket !== refused || currentScreen.value?.state.name === 'login'
  if (!isOver) askToSignIn(refused, reason)
  return ''
}

/**
 * Gives the ticket that takes the place of a refused one. If there is none, the user is asked whether to sign in by hand.
 * Where he stays, his next tap tries again; until then only background work is refused, and that fails unasked.
 */
export async function renewTicket(refused: string): Promise<string> {
  if (refused === inQuestion || lastTap.at === stayedAt) throw new Failure(hasExpired)
  if (last.refused !== refused) last = { refused, renewed: renew(refused) }
  try {
    const renewed = await last.renewed
    return renewed === getLogin.ticket ? renewed : ''
  } catch (error) {
    last.refused = ''
    throw error
  }
}
