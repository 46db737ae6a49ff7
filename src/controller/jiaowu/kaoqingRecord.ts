import { reactive } from 'vue'
import { useScreen } from '@/app/history'
import { askBeyondLimit, stateOptions } from '@/component/classes/attendanceChoices'
import { usePagedList } from '@/component/lists/usePagedList'
import { useLatest } from '@/component/loading/useLatest'
import { useMailExport } from '@/component/reports/useMailExport'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { AttendanceState } from '@/records/classhour'
import { markStudent } from '@/service/classes/markStudent'
import { getLogin } from '@/service/remote/environment'
import { tellLoadError } from '@/service/remote/errors'
import { Refusal, req } from '@/service/remote/requests'
import { type DatedRecord, keyOf, rowsOf, useRecordPages } from './records/recordList'

type Row = DatedRecord<AttendanceState>

const oneLess = (total: string) => total.replace(/:\s*(\d+)/, (_, count) => `:${count - 1}`)

/** Stores a mark, and gives the state that was stored: beyond the limit of leaves the teacher has the last word. */
async function mark(row: Row, state: AttendanceState, check = state === '请假'): Promise<AttendanceState | undefined> {
  const { classhourId, stuId, enrollId, isReservation } = row
  const label = isReservation === 1 ? '预约试课' : undefined
  try {
    await markStudent({ classhourId, stuId, enrollId, state, check, label }, row.uploadStatus)
  } catch (error) {
    const { qingJiaLimitNum = null, yiQingJiaNum = null } = check && error instanceof Refusal ? error.reply : {}
    if (qingJiaLimitNum === null || yiQingJiaNum === null) throw error
    const decided = await askBeyondLimit({
      qingJiaLimitNum: Number(qingJiaLimitNum),
      yiQingJiaNum: Number(yiQingJiaNum),
    })
    return decided && mark(row, decided, false)
  }
  return state
}

/** Each student's attendance in each lesson of a period, to be looked through, corrected and mailed. */
export function kaoqingRecordCtrl() {
  const { seltag, startDate, endDate } = useScreen('kaoqingRecord').inputs
  const filter = reactive({ search: '', status: seltag || ('不限' as const), startDate, endDate })
  const { dayTotals, wholeTotal, takeTotals, paging } = useRecordPages<AttendanceState>(filter)
  const latest = useLatest()

  const path = '/jiaowu/getAttendanceRecords'
  const params = () => ({
    orgId: getLogin.orgId,
    searchName: filter.search,
    attendStatus: filter.status,
    startTime: filter.startDate,
    endTime: filter.endDate,
  })
  const list = usePagedList<Row, typeof path>({ ...paging, path, params, by: 'index' })

  async function reloadRow(row: Row, index: number) {
    const reply = await latest(req(path, { ...params(), index, num: 1 }))
    const [stored] = rowsOf(reply)
    if (!stored || list.rows[index] !== row) return
    // Somebody else has changed the list meanwhile.
    if (keyOf(stored) !== keyOf(row)) return list.restart()
    row.uploadStatus = stored.uploadStatus
    takeTotals(reply)
  }

  async function goDetails(row: Row) {
    const chosen = await chooseOption(row.stuName, stateOptions(row.stuName, row.uploadStatus, row.isReservation === 1))
    const state = chosen && (await mark(row, chosen))
    if (!state) return
    const index = list.rows.indexOf(row)
    if (index < 0) return list.restart()
    row.uploadStatus = state
    if (filter.status === '不限') return reloadRow(row, index).catch(tellLoadError)
    if (filter.status === state) return
    list.rows.splice(index, 1)
    dayTotals[row.day] = dayTotals[row.day].map(oneLess)
    wholeTotal.value = oneLess(wholeTotal.value)
  }

  const exportReport = useMailExport(() => ({
    ...filter,
    exportType: '考勤记录',
    startDate: new Date(filter.startDate),
    endDate: new Date(filter.endDate),
  }))

  return { filter, list, dayTotals, wholeTotal, goDetails, exportReport }
}
