import { go, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { maySendNotices } from './noticeSender'

/** A sent notice, and how many have read it. */
export function notifInfoCtrl() {
  const { id } = useScreen('notifInfo').inputs
  const {
    value: notice,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const reply = await req('/notification/getNewsDetails', { orgId: getLogin.orgId, id, flag: '群发通知发件箱详情' })
      return 'wholeNum' in reply ? reply : undefined
    },
    { onEveryEntry: true, isLater: !maySendNotices() },
  )
  return { notice, hasFailed, load, openRecipients: () => go('sendpeople', { id }) }
}
