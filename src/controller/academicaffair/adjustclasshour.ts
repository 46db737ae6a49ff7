/*
 * Loads the class hours of a class that are still to come and changes them one at a time.
 * `checkclasshour` offers the actions for a row: postponing and deleting are sent from there,
 * while moving opens the form for the times. `timetablecheck` sends that form, as a move when
 * `movedId` is set and as a new class hour otherwise. Before an existing class hour is changed,
 * `checkHour` compares the row with a freshly requested list.
 */
import { ref, watch } from 'vue'
import { useScreen } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption, type Option } from '@/component/sheets/chooseOption'
import type { Id } from '@/records/id'
import type { UnfinishedClasshour } from '@/records/olderClass'
import { refuseIfAdjusted } from '@/service/classes/classHourChanges'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { dashed } from '@/service/values/days'
import { compact, readDay } from './olderFields'

const actions: Option<'postpone' | 'move' | 'delete'>[] = [
  { id: 'postpone', text: '停课一次，课程顺延' },
  { id: 'move', text: '调整到一个指定的时间', note: '\n(其他课时不变，且时间不冲突)' },
  { id: 'delete', text: '删除该课时', danger: true },
]

/** Postpones, moves, deletes and adds the class hours of a class that haven't been held. */
export function adjustclasshourCtrl() {
  const { classid: classId, className = '' } = useScreen('adjustclasshour').inputs
  const ask = async () =>
    (await req('/classhour/getunfinishedclasshourlistbyclassid', { classId })).unfinishedClasshourList
  const { value, hasFailed, load } = useLoaded(ask, { shows: ['classHours'] })

  // Looks in the rows on the screen unless others are given, as `checkHour` does with the fresh
  // list.
  const rowOf = (id: Id, rows = value.value) => rows?.find(({ classhourId }) => isSame(classhourId, id))

  /** A colleague may have moved the class hour since it was shown. */
  async function checkHour(shown: UnfinishedClasshour) {
    // Date, weekday and both times make one text, so a change in any of them makes the two texts
    // differ.
    const textOf = ({ classDate, weekday, startTime, endTime }: UnfinishedClasshour) =>
      `${classDate} ${weekday} ${startTime}-${endTime}`
    // A class hour that is no longer in the fresh list hands over `undefined` instead of a text.
    const stored = rowOf(shown.classhourId, await ask())
    refuseIfAdjusted(textOf(shown), stored && textOf(stored))
  }

  const times = ref({ date: '', startTime: '', endTime: '' })
  const isTiming = ref(false)
  /** Without one the times are those of a new class hour. */
  let movedId: Id | undefined

  // When the class hour being moved drops out of the list, its form closes, because
  // `timetablecheck` needs the row. The form for a new class hour has no `movedId` and stays open.
  watch(value, () => {
    if (movedId && !rowOf(movedId)) isTiming.value = false
  })

  function openTimes(row?: UnfinishedClasshour) {
    movedId = row?.classhourId
    times.value = {
      date: row ? readDay(row.classDate) : '',
      startTime: row?.startTime ?? '',
      endTime: row?.endTime ?? '',
    }
    isTiming.value = true
  }

  async function checkclasshour(row: UnfinishedClasshour) {
    const { classhourId, classDate, weekday, isTemp } = row
    // A class hour with `isTemp` can't be postponed, so it is offered just moving and deleting.
    const offered = actions.filter(({ id }) => id !== 'postpone' || !isTemp)
    const action = await chooseOption(`${classDate} ${weekday}`, offered)
    if (action === 'move') return openTimes(row)
    if (action === 'postpone') {
      await checkHour(row)
      await change('/classhour/delayclassbyclasshourid', { classhourId })
    } else if (action && (await checkAlert(`${classDate} ${weekday}\n确认删除该课时？`)) === '确定') {
      // Checked after the question is answered, so a change that a colleague makes while it is
      // open is noticed too.
      await checkHour(row)
      await change('/classhour/delClasshour', { classhourId })
    }
  }

  async function timetablecheck() {
    const { date, startTime, endTime } = times.value
    if (!date) return showAlert('请选择日期')
    if (!startTime || !endTime) return showAlert('请选择时间')
    // The times are compared as texts, which needs hours of two digits: '09:00' comes before
    // '10:00', but '9:00' would come after it. Equal times are refused too.
    if (startTime >= endTime) return showAlert('结束时间不得早于开始时间')
    const lesson = { classDate: dashed(date), starttime: compact(startTime), endtime: compact(endTime) }
    if (movedId) {
      await checkHour(rowOf(movedId)!)
      await change('/classhour/updatetheclasshourbyclassdate', { classhourId: movedId, ...lesson })
    } else await change('/classhour/addClasshour', { classId, ...lesson })
    // Reached when the change was taken. If a check or the request throws, the form stays open
    // with what was entered.
    isTiming.value = false
  }

  return {
    className,
    rows: value,
    hasFailed,
    load,
    checkclasshour,
    addClasshour: () => openTimes(),
    times,
    isTiming,
    timetablecheck,
  }
}
