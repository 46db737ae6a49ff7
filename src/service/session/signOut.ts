import { reportSignOut } from '@/plugins/analytics'
import { change, TicketRefused } from '@/service/remote/requests'
import { logOff } from './account'

/** Ends the sign-in at the service and on the phone. */
export async function signOut() {
  try {
    await change('/user/logout', {}, { storesNothing: true })
  } catch (error) {
    // The service has ended the sign-in already; the phone still has to forget the account.
    if (!(error instanceof TicketRefused)) throw error
  }
  reportSignOut()
  await logOff()
}
