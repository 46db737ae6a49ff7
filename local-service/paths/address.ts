/*
 * Reads, creates and changes addresses. Reading and changing go through `addressFor`, which is
 * told the purpose; new records are given the caller as their owner.
 */
import { type Actions, Refused } from '../context'
import type { Address } from '../records'
import { addressFor } from '../rules/values/addresses'
import { districts } from '../rules/values/districts'

/**
 * Copies the named fields only, so an id or owner sent along never gets into the record. An
 * address of blanks is refused.
 */
function entered(sent: Omit<Address, 'id'>) {
  const { province, city, area, districtId, lifeareaId, lifeareaName, lifeareaInfo, streetInfo } = sent
  if (!lifeareaName.trim()) throw new Refused('请填写详细地址')
  return { province, city, area, districtId, lifeareaId, lifeareaName, lifeareaInfo, streetInfo }
}

export default {
  getdetail({ id }, context) {
    // The owner's id is taken out of the answer.
    const { userId: _, ...address } = addressFor('reading', context, id)
    return { addressDetail: { ...address, coordinateX: '', coordinateY: '' } }
  },

  create(sent, { store, user }) {
    const district = districts.find(({ districtId }) => districtId === sent.districtId)
    if (!district) throw new Refused('该行政区域不存在')
    // The known district replaces what was sent for it. An empty or unreadable `lifeareaId`
    // becomes null.
    const address = entered({ ...sent, ...district, lifeareaId: Number(sent.lifeareaId) || null })
    return { address: { id: store.addresses.add({ ...address, userId: user.id }).id } }
  },

  createdetail: (sent, { store, user }) => ({
    addressId: store.addresses.add({ ...entered(sent), userId: user.id }).id,
  }),

  // The right is checked before the fields are read.
  updatedetail: (sent, context) => ({ id: Object.assign(addressFor('changing', context, sent.id), entered(sent)).id }),
} satisfies Actions<'address'>
