import { watch } from 'vue'
import { useLatest } from '@/component/loading/useLatest'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

interface ParentFields {
  userName: string
  addressId: Id
  address: string
}

/**
 * Looks a phone number up once it is typed in full, and fills the form with the parent whom the institution knows by
 * it. When the number is corrected, that is taken back, except for what the user has changed since.
 */
export function onKnownParent(
  typed: () => string,
  shown: () => ParentFields,
  fill: (fields: Partial<ParentFields>) => void,
) {
  const latest = useLatest()
  let filled: { before: ParentFields; known: ParentFields } | undefined

  function takeBack() {
    if (!filled) return
    const { before, known } = filled
    if (shown().userName === known.userName) fill({ userName: before.userName })
    if (shown().addressId === known.addressId) fill({ addressId: before.addressId, address: before.address })
    filled = undefined
  }

  watch(typed, async (phone) => {
    takeBack()
    if (phone.length < 11) return
    const question = { orgId: getLogin.orgId, phone: Number(phone) }
    const parent = (await latest(req('/enroll/getParentInfo', question)))?.patriarchBasicInfo
    if (!parent || phone !== typed()) return
    const { name: userName, addressId, address } = parent
    filled = { before: { ...shown() }, known: { userName, addressId, address } }
    fill(filled.known)
  })
}
