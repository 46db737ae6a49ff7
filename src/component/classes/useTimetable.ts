/*
 * Holds the rows of a weekly timetable while a screen edits them. Rows come from the screen's
 * inputs as summaries; one of them at a time can be current, and the day chooser writes into that
 * row. On saving, the rows are checked and either the first fault is shown or they are turned back
 * into class slots and given as the screen's answer.
 */
import { computed, ref } from 'vue'
import { useScreen } from '@/app/history'
import { takeOut } from '@/app/overlays'
import { showAlert } from '@/app/prompts'
import type { SlotSummary } from '@/records/classTimeSlot'
import { daysOf, toClassSlot, toSlotSummary } from '@/service/classes/classTimeSlots'
import { weekdays } from '@/service/values/days'

const freshRow = (): SlotSummary => ({ weeks: '', beginTime: '', endTime: '' })

/**
 * Times are compared as text, which is right only while they are written equally wide, such as
 * "09:30". The end is exclusive: 09:00 to 10:00 and 10:00 to 11:00 on the same day don't meet.
 */
const meet = (one: SlotSummary, other: SlotSummary) =>
  one.beginTime < other.endTime &&
  other.beginTime < one.endTime &&
  daysOf(one.weeks).some((day) => daysOf(other.weeks).includes(day))

/** What keeps the rows from being saved: the first fault in their order. */
function faultOf(rows: SlotSummary[]): string | undefined {
  for (const [index, row] of rows.entries()) {
    if (!row.weeks || !row.beginTime || !row.endTime) return '请时间表填写完整'
    // Comparing with later rows alone covers each pair once. A later row without times never meets
    // this one, as no text sorts before an empty one; it is reported in its own turn.
    if (rows.slice(index + 1).some((later) => meet(row, later))) return '重复有时间段'
    if (row.beginTime >= row.endTime) return '结束时间不得早于开始时间'
  }
}

/** Edits the weekly slots of a class, on copies: what is not saved is gone. */
export function useTimetable(state: 'timetable' | 'SU121timetable') {
  const { inputs, answer } = useScreen(state)
  const { type: hasSeveralDays = false, classTimeList = [] } = inputs
  // A class without slots starts with one blank row to fill in.
  const rows = ref(classTimeList.length ? classTimeList.map(toSlotSummary) : [freshRow()])

  /** The row whose days are being chosen. */
  const current = ref<SlotSummary>()
  const isChoosing = computed({
    get: () => current.value !== undefined,
    // Whatever value is set, the chooser closes; it opens only through `chooseWeeks`, which names
    // the row.
    set: () => {
      current.value = undefined
    },
  })

  const days = computed(() => daysOf(current.value?.weeks ?? ''))

  // Needs a current row. Going through `weekdays` writes the days in that order, whatever the
  // order of the taps.
  function setDays(chosen: string[]) {
    current.value!.weeks = weekdays
      .filter((day) => chosen.includes(day))
      .map((day) => `周${day}`)
      .join('')
  }

  function changeWeek(day: string) {
    if (hasSeveralDays) {
      setDays(days.value.includes(day) ? days.value.filter((each) => each !== day) : [...days.value, day])
    } else {
      // With one day per row, a tap replaces the day and closes the chooser; the days must be set
      // first, since closing clears the current row.
      setDays([day])
      isChoosing.value = false
    }
  }

  function holdinfo() {
    const fault = faultOf(rows.value)
    if (fault) return showAlert(fault)
    return answer(rows.value.map(toClassSlot))
  }

  const editor = {
    hasSeveralDays,
    rows,
    addClassTime: () => rows.value.push(freshRow()),
    deleteClass: (index: number) => takeOut(rows.value, index),
    chooseWeeks: (row: SlotSummary) => {
      current.value = row
    },
    isChoosing,
    days,
    changeWeek,
    /** All days, or none when all are chosen. */
    repeat: () => setDays(days.value.length === weekdays.length ? [] : weekdays),
  }
  return { editor, holdinfo }
}
