/*
 * Finds a parent by phone within one institution and gives the name with an address to show; no
 * match gives an empty object.
 */
import type { Actions } from '../../context'
import { addressText } from '../../rules/values/addresses'

export default {
  /** The address is the child's, or else the institution's. */
  getParentInfo({ orgId, phone }, { store, staffOf }) {
    const org = store.orgs.get(staffOf(orgId).orgId)!
    const parent = store.parents.find(
      (each) => each.phone === phone && store.enrollments.get(each.enrollId)?.orgId === orgId,
    )
    if (!parent) return {}
    const addressId =
      store.students.get(store.enrollments.get(parent.enrollId)!.stuId)!.addressId ?? org.addressId ?? ''
    // An address id equal to the institution's, or an empty one, shows the institution's name
    // instead of an address text.
    const address = addressId && addressId !== org.addressId ? addressText(store.addresses.get(addressId)) : org.name
    return { patriarchBasicInfo: { name: parent.name, addressId, address } }
  },
} satisfies Actions<'enroll'>
