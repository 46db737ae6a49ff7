import { watch } from 'vue'
import type { ReplyOf } from '#contracts/index'
import { useLatest } from '@/component/loading/useLatest'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

type KnownParent = NonNullable<ReplyOf<'/enroll/getParentInfo'>['patriarchBasicInfo']>

/** Looks a phone up whenever it is typed in full, and hands on the parent whom the institution knows by it. */
export function onKnownParent(typed: () => string, take: (parent: KnownParent) => void) {
  const latest = useLatest()
  watch(typed, async (phone) => {
    if (phone.length < 11) return
    const question = { orgId: getLogin.orgId, phone: Number(phone) }
    const { patriarchBasicInfo: parent } = await latest(req('/enroll/getParentInfo', question))
    if (parent && phone === typed()) take(parent)
  })
}
