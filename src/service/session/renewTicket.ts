import type { Id } from '@/records/id'
import { environment, getLogin } from '@/service/remote/environment'
import { Failure, req, TicketRefused } from '@/service/remote/requests'
import { getAccount } from './account'
import { requestTicket } from './signIn'

/** The ticket that was refused last, and the one in its place: one sign-in serves all requests refused together. */
let last = { refused: '', renewed: Promise.resolve('') }

/**
 * Whether a refusal speaks of the account, and not of trying later. Any other may pass, as that of a busy service does,
 * and leaves the user where he is.
 */
const isForGood = (refusal: string) =>
  /[账帐][号户]|手机|密码|用户|[停禁]用|冻结|锁定|注销/.test(refusal) && !/稍[后候]/.test(refusal)

const placeOf = (orgId: Id = 0, orgTeacherId: Id = 0) => (Number(orgId) > 0 ? `${orgId} ${orgTeacherId}` : '')

/** Signs the remembered user in anew. Only the ticket changes: user, institution and place there have to be the same. */
async function signInAgain(refused: string): Promise<string> {
  const { id, orgId, orgTeacherId } = getLogin
  // A guest's service knows nothing of the account.
  const account = environment.env === environment.iEnv && (await getAccount())
  const isOver = () => getLogin.ticket !== refused
  if (!account || isOver()) return ''
  const phone = String(account.cellPhone)
  const quiet = { quiet: true }
  try {
    const mayTry = await req('/user/autoLogin', { phone }, quiet)
    if (mayTry === null) throw new Failure()
    if (!mayTry) return ''
    const reply = await requestTicket(phone, account.pwd, orgId, quiet)
    if (!reply?.ticket) throw new Failure()
    const isSamePlace = placeOf(reply.currentOrgId, reply.orgTeacherId) === placeOf(orgId, orgTeacherId)
    if (String(reply.id) !== String(id) || !isSamePlace || isOver()) return ''
    getLogin.ticket = reply.ticket
    return reply.ticket
  } catch (error) {
    if (error instanceof TicketRefused || isForGood(String(error))) return ''
    throw error
  }
}

/** Gives the ticket that takes the place of a refused one; none when the user has to sign in by hand. */
export async function renewTicket(refused: string): Promise<string> {
  if (last.refused !== refused) last = { refused, renewed: signInAgain(refused) }
  try {
    const renewed = await last.renewed
    return renewed === getLogin.ticket ? renewed : ''
  } catch (error) {
    last.refused = ''
    throw error
  }
}
