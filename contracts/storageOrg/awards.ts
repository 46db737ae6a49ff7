import { reads } from '../contract'
import { id } from '../fields'

export default {
  /** The gigabytes that the institution has earned by inviting others. */
  '/storageOrg/getAwardNum': reads<{ num?: number } | null>()({ orgId: id }),
}
