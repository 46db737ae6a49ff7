import { type Action, Refused } from '../context'
import type { Address } from '../records'
import type { Store } from '../store'

const text = (value: unknown) => String(value ?? '')

const read = (params: Record<string, unknown>): Omit<Address, 'id'> => ({
  province: text(params.province),
  city: text(params.city),
  area: text(params.area),
  districtId: text(params.districtId),
  lifeareaId: text(params.lifeareaId),
  lifeareaName: text(params.lifeareaName),
  lifeareaInfo: text(params.lifeareaInfo),
  streetInfo: text(params.streetInfo),
})

function find({ addresses }: Store, id: unknown): Address {
  const address = addresses.get(id)
  if (!address) throw new Refused('该地址不存在')
  return address
}

export default {
  getdetail({ id }, { store, user: _signedIn }) {
    return { addressDetail: { ...find(store, id), coordinateX: '', coordinateY: '' } }
  },

  createdetail(params, { store, user: _signedIn }) {
    return { addressId: store.addresses.add(read(params)).id }
  },

  updatedetail(params, { store, user: _signedIn }) {
    return { id: Object.assign(find(store, params.id), read(params)).id }
  },
} satisfies Record<string, Action>
