import { reads } from './contract'
import { id } from './fields'

export default {
  /** Whether the institution works with a headquarters, and the caller may see its courseware. */
  '/headquarters/getIsHeadquarters': reads<{ result: boolean; grant: boolean }>()({ orgId: id }),
}
