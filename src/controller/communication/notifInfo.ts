/*
 * Loads one sent notice, again on every entry, which renews the number of readers after a look at
 * the recipients.
 */
import { go, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { SentNotice } from '@/records/notice'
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
      // Received messages are read from the same path without a flag; this one asks for the
      // sender's view.
      const question = { orgId: getLogin.orgId, id, flag: '群发通知发件箱详情' } as const
      return (await req('/notification/getNewsDetails', question)) as SentNotice
    },
    { onEveryEntry: true, isLater: !maySendNotices() },
  )
  return { notice, hasFailed, load, openRecipients: () => go('sendpeople', { id }) }
}
