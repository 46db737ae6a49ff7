/*
 * Edits the parts of a class that make up its schedule. Each editor checks the entry against the
 * class in `info` and then calls `holdinfo` with the changed field and, as second argument, the
 * name of that part. This name makes `holdinfo` save the schedule too, not just the basic fields.
 */
import { askAndSave } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { editMakeupTimes, isComplete } from '@/component/classes/editMakeupTimes'
import { editText } from '@/component/sheets/editText'
import type { MakeupTime } from '@/records/classInfo'
import { currentDay } from '@/service/values/days'
import { chooseClassDay, isTimeRepeat, makeupClash, overlapsEarlier, timetableOf } from '../olderFields'
import type { StoredClass } from './storedClass'

/**
 * Gives the first fault of one make-up time, or nothing. Completeness comes first, because the
 * comparisons after it need filled fields. A time on the current day passes.
 */
function faultOf(time: MakeupTime, index: number, times: MakeupTime[]) {
  if (!isComplete(time)) return '请补课时间表填写完整'
  if (time.date < currentDay()) return '补课时间不能晚于当前时间'
  if (time.endTime <= time.startTime) return '结束时间应晚于开始时间'
  if (overlapsEarlier(time, index, times)) return '两个时间冲突'
}

/** Lessons, slots, dates and make-up times of a stored class. */
export function useSchedule({ info, holdinfo }: StoredClass) {
  const editTimes = () =>
    editText({
      title: '课时数量',
      kind: 'number',
      value: info.value.times,
      async check(text, putBack) {
        const times = Number(text)
        const { classOverNum } = info.value
        // An empty entry counts as 0 and is refused like 1.5 or -2.
        if (!Number.isSafeInteger(times) || times <= 0) {
          putBack()
          return '课时数量必须大于0'
        }
        // With 5 lessons held, 5 is refused and 6 is taken. The entry isn't put back here.
        if (times <= classOverNum) return `课时数量必须大于该课程已经进行的次数(${classOverNum})`
        await holdinfo({ times }, 'times')
      },
    })

  const editSlots = () =>
    askAndSave('timetable', timetableOf(info.value.slots, info.value.courseType), (slots) =>
      holdinfo({ slots }, 'classTimetableIdList'),
    )

  async function settingTime1() {
    const { slots, endDate, courseType, times } = info.value
    const startDate = await chooseClassDay('开课日期', info.value.startDate, slots, 10)
    if (!startDate) return
    // With a number of lessons set, a class of `courseType` 1 or 2 may get a start after its end
    // date. Other classes are held to the order of the two, and the same day passes.
    const isFree = (courseType === 1 || courseType === 2) && times
    if (!isFree && startDate > endDate) return showAlert('开课日期不能晚于结课日期')
    await holdinfo({ startDate }, 'startDate')
  }

  async function settingTime2() {
    const { slots, startDate, courseType, times } = info.value
    const endDate = await chooseClassDay('结课日期', info.value.endDate, slots, 10)
    if (!endDate) return
    if (!(courseType === 1 && times) && endDate < startDate) return showAlert('结课日期不能早于开课日期')
    await holdinfo({ endDate }, 'endDate')
  }

  const onpenmakeuomodal = () =>
    editMakeupTimes(info.value.makeups, async (makeups) => {
      // `map` hands `faultOf` the index and the whole list too, which it needs to compare a time
      // with the others. An empty list has no fault.
      const fault = makeups.map(faultOf).find(Boolean)
      if (fault) return fault
      // Comes after the checks on the entries themselves, so it gets complete times.
      if (await isTimeRepeat(info.value, makeups)) return makeupClash
      await holdinfo({ makeups }, 'remediationTimetableList')
    })

  return { editTimes, editSlots, settingTime1, settingTime2, onpenmakeuomodal }
}
