import { sets } from '../contract'
import { id, orEmpty, text } from '../fields'

export default {
  /** Notes what a teacher has typed to the FAQ assistant. */
  '/homepage/saveCustomerType': sets<unknown, 'anyReply'>()({ content: text, orgId: orEmpty(id) }),
}
