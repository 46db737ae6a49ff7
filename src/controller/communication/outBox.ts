import { go } from '@/app/history'
import { usePagedList } from '@/component/lists/usePagedList'
import type { SentNoticeRow } from '@/records/notice'
import { getLogin } from '@/service/remote/environment'
import { maySendNotices } from './noticeSender'

const useSentNotices = () =>
  usePagedList({
    path: '/notification/getSendMail',
    params: () => ({ orgId: getLogin.orgId }),
    rows: (reply) => reply.mailDetailList,
    total: (reply) => reply.totalNum ?? 0,
    key: 'id',
    shows: ['notices'],
  })

/** The notices that the user has sent; there is no list without the right to send them. */
export const outBoxCtrl = () => ({
  list: maySendNotices() ? useSentNotices() : undefined,
  open: ({ id }: SentNoticeRow) => go('notifInfo', { id }),
  compose: () => go('TU522'),
})
