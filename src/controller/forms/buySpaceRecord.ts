/*
 * Lists the storage records of the institution page by page, with a separate list for each tab and
 * the opening tab taken from the screen's inputs.
 */
import { useScreen } from '@/app/history'
import { usePagedList } from '@/component/lists/usePagedList'
import type { QuotaRecord } from '@/records/mall'
import { getLogin } from '@/service/remote/environment'

const tabs = [
  { id: 1, text: '全部' },
  { id: 2, text: '购买流量包' },
  { id: 3, text: '注册有礼' },
  { id: 4, text: '推荐奖励' },
] as const

const useRecords = (type: (typeof tabs)[number]['id']) =>
  usePagedList({
    path: '/storage/getSpaceList',
    params: () => ({ orgId: getLogin.orgId, type }),
    // `data` and `time` are merged into one text, and the other fields pass through unchanged.
    rows: ({ buyList }) =>
      buyList?.map(({ data, time, ...row }): QuotaRecord => ({ ...row, date: `${data}\u00a0 ${time}` })),
    total: ({ totalNum }) => totalNum,
    key: (row) => row,
  })

export function buySpaceRecordController() {
  return { tabs, start: useScreen('buySpaceRecord').inputs.buySpaceRecord_tab, useRecords }
}
