/*
 * Offers three tabs of video space records, each a paged list that sends its tab's id as `type`.
 */
import { usePagedList } from '@/component/lists/usePagedList'
import { getLogin } from '@/service/remote/environment'

const tabs = [
  { id: '全部', text: '全部' },
  { id: '购买', text: '购买视频流量' },
  { id: '赠送', text: '赠送视频流量' },
] as const

const useRecords = (type: (typeof tabs)[number]['id']) =>
  usePagedList({
    path: '/storage/getVideoSpaceList',
    params: () => ({ orgId: getLogin.orgId, type }),
    // The price is prefixed for display here; a reply without `buyList` gives undefined.
    rows: ({ buyList }) => buyList?.map((row) => ({ ...row, priceInfo: `¥ ${row.priceInfo}` })),
    total: ({ totalNum }) => totalNum,
    // The row object itself serves as the key.
    key: (row) => row,
  })

export const buyVideoSpaceRecordCtrl = () => ({ tabs, useRecords })
