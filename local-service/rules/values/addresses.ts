import { type Context, Refused } from '../../context'
import type { Address, Id } from '../../records'
import { placesOf } from '../staff/members'
import { isManager } from '../staff/rights'

export const addressText = (address?: Address) => (address ? address.lifeareaName + address.lifeareaInfo : '')

/** As a parcel needs it. */
export const fullAddressText = (address?: Address) =>
  address ? address.province + address.city + address.area + addressText(address) : ''

/**
 * An address is read by those who work where it belongs. That of an institution or a teacher is changed by its owner
 * and their managers; any other belongs to whoever entered it, and to their colleagues.
 */
export function addressFor(purpose: 'reading' | 'changing', { store, user, teacher }: Context, id: Id): Address {
  const address = store.addresses.get(id)
  if (!address) throw new Refused('该地址不存在')
  const org = store.orgs.find(({ addressId }) => addressId === id)
  const resident = store.teachers.find(({ addressId }) => addressId === id)
  const ownerId = org?.headMasterId ?? resident?.userId ?? address.userId
  if (ownerId === user.id) return address

  const owner = store.teachers.find(({ userId }) => userId === ownerId)
  // The record of a teacher who has left stays with the institution, and so does the sight of their home.
  const ownerPlaces =
    resident && purpose === 'reading' ? store.orgTeachers.where('teacherId', resident.id) : placesOf(store, owner)
  const orgIds = org ? [org.id] : ownerPlaces.map(({ orgId }) => orgId)
  const places = placesOf(store, teacher).filter(({ orgId }) => orgIds.includes(orgId))
  const isAllowed = purpose === 'changing' && (org || resident) ? places.some(isManager) : places.length > 0
  if (!isAllowed) throw new Refused('您尚无此权限，请联系机构管理老师!')
  return address
}

/** The address for a new record: a copy of one that belongs to another already, so that each changes by itself. */
export function ownAddress(context: Context, id: Id): Id {
  const { store, user } = context
  const address = addressFor('reading', context, id)
  const isTaken = [...store.orgs, ...store.teachers].some(({ addressId }) => addressId === id)
  return isTaken || address.userId !== user.id
    ? store.addresses.add({ ...address, id: undefined, userId: user.id }).id
    : id
}
