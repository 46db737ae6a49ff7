import { Refused } from '../context'
import type { Address, Id } from '../records'
import type { Store } from '../store'

export const addressText = (address?: Address) => (address ? address.lifeareaName + address.lifeareaInfo : '')

/** The address for a new record: a copy of one that belongs to another already, so that each changes by itself. */
export function ownAddress(store: Store, id: unknown): Id {
  const address = store.addresses.get(id)
  if (!address) throw new Refused('该地址不存在')
  const isTaken = [...store.orgs, ...store.teachers].some(({ addressId }) => addressId === address.id)
  return isTaken ? store.addresses.add({ ...address, id: undefined }).id : address.id
}
