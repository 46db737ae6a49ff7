/*
 * Lists the records of works in a period, page by page, with totals for a day and for the whole.
 * The reactive filter is shared: the paging from useRecordPages is built on it, the request reads
 * its parameters from it, and the totals are cut down to the chosen status.
 */
import { computed, reactive } from 'vue'
import { go, useScreen } from '@/app/history'
import { usePagedList } from '@/component/lists/usePagedList'
import { type UploadState, uploadFilters } from '@/records/lessonRecords'
import { getLogin } from '@/service/remote/environment'
import { type DatedRecord, useRecordPages } from './records/recordList'

type Row = DatedRecord<UploadState>

/** Whose works were uploaded after the lessons of a period, and whose are missing. */
export function zuopinRecordCtrl() {
  const { seltag, startDate, endDate } = useScreen('zuopinRecord').inputs
  // seltag is an index into the filters; without one the first filter applies.
  const filter = reactive({ search: '', status: uploadFilters[seltag ?? 0], startDate, endDate })
  const { dayTotals, wholeTotal, paging } = useRecordPages<UploadState>(filter)

  const path = '/jiaowu/getPersonalWorkRecords'
  const list = usePagedList<Row, typeof path>({
    ...paging,
    path,
    // A function, so that a request takes the filter as it stands at that moment.
    params: () => ({
      orgId: getLogin.orgId,
      searchName: filter.search,
      uploadStatus: filter.status,
      classhourStartTime: filter.startDate,
      classhourEndTime: filter.endDate,
    }),
  })

  /** The service gives both totals, whatever the filter. */
  const filtered = (totals: string[], gap: string) =>
    ({ 不限: totals.join(gap), 已上传: totals[0], 未上传: totals[1] })[filter.status] ?? ''

  return {
    filter,
    list,
    // A day's totals come as a pair, uploaded first; the whole total is one text that is split at
    // its space to get the same pair.
    dayTotal: (day: string) => filtered(dayTotals[day], '  '),
    total: computed(() => filtered(wholeTotal.value.split(' '), ' ')),
    openWorks: ({ classhourId, stuId }: Row) => go('GU611evateach', { classhourId, stuId }),
  }
}
