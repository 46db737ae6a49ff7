import type { ReceivedOf } from '#contracts/index'
import { type Actions, Refused } from '../context'
import { addressFor } from '../rules/addresses'

function entered(sent: Omit<ReceivedOf<'/address/updatedetail'>, 'id'>) {
  const { province, city, area, districtId, lifeareaId, lifeareaName, lifeareaInfo, streetInfo } = sent
  if (!lifeareaName.trim()) throw new Refused('请填写详细地址')
  return { province, city, area, districtId, lifeareaId, lifeareaName, lifeareaInfo, streetInfo }
}

export default {
  getdetail({ id }, context) {
    const { userId: _, ...address } = addressFor('reading', context, id)
    return { addressDetail: { ...address, coordinateX: '', coordinateY: '' } }
  },

  createdetail: (sent, { store, user }) => ({
    addressId: store.addresses.add({ ...entered(sent), userId: user.id }).id,
  }),

  updatedetail: (sent, context) => ({ id: Object.assign(addressFor('changing', context, sent.id), entered(sent)).id }),
} satisfies Actions<'address'>
