/*
 * Edits the schedule of a new class and lets the service work out the values that follow. After a
 * change, `getenddate` sends what is known together with the name of the changed field, and the
 * reply overwrites lessons, start and end. Make-up times are checked here too, first among
 * themselves and then by the service against the lessons.
 */
import type { ParamsOf } from '#contracts/index'
import { ask } from '@/app/history'
import { shortToast, showAlert } from '@/app/prompts'
import { editMakeupTimes, emptyMakeupTime, isComplete } from '@/component/classes/editMakeupTimes'
import { useLatest } from '@/component/loading/useLatest'
import { editText } from '@/component/sheets/editText'
import type { MakeupTime } from '@/records/classInfo'
import { toSlotDays } from '@/service/classes/classTimeSlots'
import { req } from '@/service/remote/requests'
import {
  chooseClassDay,
  endsSoon,
  isTimeRepeat,
  knownValues,
  makeupClash,
  overlapsEarlier,
  readDay,
  timetableOf,
} from '../olderFields'
import type { Form } from './form'

const path = '/classes/getstartdateandenddatebystartdateandclasstimetable'
const wrongOrder = '结课日期不能早于开课日期'

/**
 * Gives nothing for a sound count. Text that isn't a number passes both comparisons as NaN and is
 * caught by the last check.
 */
function faultOfCount(count: number) {
  if (count <= 0) return '课时数量必须大于0'
  if (count > 999) return '课时数量不能超过999次'
  if (!Number.isInteger(count)) return '输入值有错误,请重新输入'
}

/** Slots, lessons, dates and make-up times of a new class; the service keeps them in agreement. */
export function useSchedule(form: Form) {
  const latest = useLatest()
  // Remembered so that a call without an argument, as after a change of course, repeats the last
  // changed field.
  let field: ParamsOf<typeof path>['field']
  let earliestEnd: string | undefined

  async function getenddate(changed = field) {
    field = changed
    const known = knownValues(form)
    // Two of lessons, start and end are needed to find the third: 4 lessons and a start are
    // enough, 4 lessons alone aren't.
    if (!form.course || !form.slots.length || Object.values(known).filter(Boolean).length < 2) return
    const timetableList = form.slots.flatMap(toSlotDays)
    const reply = await latest(req(path, { ...known, courseId: form.course.courseId, field, timetableList }))
    Object.assign(form, { times: reply.times, startDate: readDay(reply.startDate), endDate: readDay(reply.endDate) })
    // Only a hint; the dates are kept.
    if (endsSoon(form.endDate)) shortToast('结束时间建议在今日及以后')
  }

  async function editTimes() {
    const typed = await editText({
      title: '课时数量',
      kind: 'number',
      value: form.times,
      check(text, putBack) {
        const fault = faultOfCount(Number(text))
        if (fault) putBack()
        return fault
      },
    })
    if (!typed) return
    form.times = Number(typed)
    await getenddate('times')
  }

  async function editSlots() {
    const slots = await ask('timetable', timetableOf(form.slots, form.mode))
    if (!slots) return
    form.slots = slots
    await getenddate('classTimetableIdList')
  }

  /** The service can then move the other date. */
  const isPlanned = () => Boolean(form.times && form.slots.length)

  async function settingTime1() {
    const day = await chooseClassDay('开课日期', form.startDate, form.slots, 10)
    if (!day) return
    // In these modes a start after the current end is allowed, because the end will be worked out
    // again.
    const isFree = (form.mode === 1 || form.mode === 2) && isPlanned()
    if (!isFree && form.endDate && day > form.endDate) return showAlert(wrongOrder)
    form.startDate = day
    // From now on the wheel for the end date offers nothing before this day.
    earliestEnd = day
    await getenddate('startDate')
  }

  async function settingTime2() {
    const day = await chooseClassDay('结课日期', form.endDate, form.slots, 100, earliestEnd)
    if (!day) return
    // Only mode 1 lets the end go before the start here, which is stricter than the rule for the
    // start date.
    if (!(form.mode === 1 && isPlanned()) && day < form.startDate) return showAlert(wrongOrder)
    form.endDate = day
    await getenddate('endDate')
  }

  async function holdmakeupinfo(makeups: MakeupTime[]) {
    const isSound = makeups.every((time) => isComplete(time) && time.startTime < time.endTime)
    // Times that merely touch are allowed: 18:00-19:00 and 19:00-20:00 don't overlap.
    if (!isSound || makeups.some(overlapsEarlier)) return '时间设置错误'
    // Stored before returning, so the form stays blocked even if the editor is then cancelled.
    form.hasClash = await isTimeRepeat(form, makeups)
    if (form.hasClash) return makeupClash
    Object.assign(form, { makeups, makeupCount: makeups.length })
  }

  function onpenmakeuomodal() {
    if (!form.slots.length) return showAlert('请先设置时间表')
    form.makeupCount ||= 1
    // Rows already saved are opened again; otherwise there are as many empty ones as `makeupCount`
    // says, at least one.
    const rows = form.makeups.length ? form.makeups : Array.from({ length: form.makeupCount }, emptyMakeupTime)
    return editMakeupTimes(rows, holdmakeupinfo, { keepsOne: true })
  }

  return { getenddate, editTimes, editSlots, settingTime1, settingTime2, onpenmakeuomodal }
}
