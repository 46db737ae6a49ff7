import { reactive, ref } from 'vue'
import { go } from '@/app/history'
import { useCountToast } from '@/component/reports/recordLists'
import type { LessonRecord, RecordPage } from '@/records/lessonRecords'
import { getRole } from '@/service/session/permissions'

export type DatedRecord<State> = LessonRecord<State> & { day: string }

export interface RecordFilter {
  search: string
  status: string
  startDate: string
  endDate: string
}

export const rowsOf = <State>({ workRecords }: RecordPage<State>): DatedRecord<State>[] =>
  workRecords.flatMap(({ daySummary, personalWorkRecords }) =>
    personalWorkRecords.map((record) => ({ ...record, day: daySummary.split('|')[0] })),
  )

/** The id of a trial can be that of its booking, and so also that of a student. */
export const keyOf = ({ classhourId, stuId, enrollId }: LessonRecord<unknown>) => `${classhourId}/${stuId}/${enrollId}`

/** The totals of each day and of the whole list, and how `usePagedList` reads a page of records. */
export function useRecordPages<State>(filter: RecordFilter) {
  const tellCount = useCountToast(filter)
  const dayTotals = reactive<Record<string, string[]>>({})
  const wholeTotal = ref('')

  function takeTotals({ workRecords, totalDaySummary = '' }: RecordPage<State>) {
    for (const { daySummary } of workRecords) {
      const [day, ...totals] = daySummary.split('|')
      dayTotals[day] = totals
    }
    wholeTotal.value = totalDaySummary
  }

  const paging = {
    rows: rowsOf<State>,
    total: ({ wholeNum }: RecordPage<State>) => wholeNum,
    key: keyOf,
    loaded(reply: RecordPage<State>, isFirst: boolean) {
      takeTotals(reply)
      if (isFirst) tellCount(reply.wholeNum)
    },
  }
  return { dayTotals, wholeTotal, takeTotals, paging }
}

export async function goToStuInfo({ enrollId }: LessonRecord<unknown>) {
  if (enrollId && getRole(['jiaowu_all_tag', 'jiaowu_self_tag', 'check_enroll', 'check_stu'])) {
    await go('TU42stustatus', { enrollId, tabindex: 1 })
  }
}
