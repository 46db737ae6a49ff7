import type { Id } from '@/records/id'
import { reads } from '../contract'
import { id, parentPhone } from '../fields'

export default {
  /** Nothing where the institution knows no parent with the phone. */
  '/enroll/getParentInfo': reads<{ patriarchBasicInfo?: { addressId: Id; address: string; name: string } } | null>()({
    orgId: id,
    phone: parentPhone,
  }),
}
