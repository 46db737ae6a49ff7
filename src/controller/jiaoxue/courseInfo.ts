/*
 * Shows a student's class hours in a class as a calendar with a legend of counts, and lets some
 * roles correct a day. What the service answers is turned into sorted hours, from which the legend
 * is counted. A tap on a day copies its hours into corrected, where toggle changes them; submit
 * first calls follow, which compares them with a fresh answer, and then sends the day. With a
 * spendId the same screen shows what one charge paid for.
 */
import { computed, ref } from 'vue'
import { go, useScreen } from '@/app/history'
import { holdSpot } from '@/app/overlays'
import { useLoaded } from '@/component/loading/useLoaded'
import { useStudentAbout } from '@/component/students/useStudentAbout'
import type { AttendanceCode } from '@/records/classAttendance'
import type { AttendanceState } from '@/records/classhour'
import { refuseIfAnyDecided } from '@/service/classes/markStudent'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { isSame } from '@/service/text/listHelpers'
import { type CalendarDay, type CalendarHour, hoursOf } from './courseInfo/calendar'

/**
 * The other codes have no entry, so stateOf gives 未处理 for a class hour without a mark.
 */
const markedStates: Partial<Record<AttendanceCode, AttendanceState>> = { 1: '出勤', 2: '旷课', 3: '请假' }
const stateOf = ({ code }: CalendarHour) => markedStates[code] ?? '未处理'

/**
 * code is what the service was last known to hold, state what the user wants. An hour counts as
 * edited when stateOf(hour) differs from state.
 */
type CorrectedHour = CalendarHour & { state: AttendanceState }

/** A student's attendance in a class, day by day; or what one charge paid for there. */
export function courseInfoCtrl() {
  const { enrollId, classId, stuId, spendId, notSelf } = useScreen('courseInfo').inputs
  const isCharge = Boolean(spendId)

  const mayCorrect = computed(
    () => !notSelf && getRole(['boss_tag', 'ceo_tag', 'guanli_tag', 'jiaowu_all_tag', 'jiaowu_self_tag']),
  )

  // An empty spendId is left undefined, in step with isCharge, which treats it as no charge.
  const ask = () => req('/classstudent/classhourCompleteSituation', { classId, stuId, spendId: spendId || undefined })
  const { value: info, hasFailed, load } = useLoaded(ask, { shows: ['attendance'], onEveryEntry: true })
  const hours = computed(() => hoursOf(info.value ?? {}))
  const count = (...codes: AttendanceCode[]) => hours.value.filter(({ code }) => codes.includes(code)).length

  const legend = computed((): [AttendanceCode, string][] => {
    const times = (label: string, ...codes: AttendanceCode[]) => `${label} ${count(...codes)}次`
    // Number drops the zeros that toFixed leaves: 3 hours at 0.1 come to 0.30000000000000004,
    // become "0.30" and are shown as 0.3.
    const used = (code: AttendanceCode) =>
      `(消课${Number((count(code) * (info.value!.courseMinusNum ?? 1)).toFixed(2))}课时)`
    if (isCharge)
      return [
        [1, times('出勤', 1) + used(1)],
        [2, times('旷课', 2) + used(2)],
      ]
    // The entries overlap: the last one counts codes 5 and 6 again together with 4, so the numbers
    // do not add up to the class hours.
    return [
      [1, times('出勤', 1)],
      [2, times('旷课', 2)],
      [3, times('请假', 3)],
      [5, times('计划出勤', 5)],
      [6, times('提前请假', 6)],
      [4, times('尚未考勤', 4, 5, 6)],
    ]
  })

  /** A copy of the class hours of the day that was tapped. */
  const corrected = ref<CorrectedHour[]>([])
  const isCorrecting = ref(false)

  function correct({ hours }: CalendarDay) {
    // The spread keeps edits away from the loaded hours, so the calendar and legend stay as stored
    // until the service has taken them.
    corrected.value = hours.map((hour) => ({ ...hour, state: stateOf(hour) }))
    isCorrecting.value = true
  }

  // The date is read as midnight, so today is no longer ahead and offers the three states.
  const statesOn = (date: string): AttendanceState[] =>
    new Date(date) > new Date() ? ['请假'] : ['出勤', '旷课', '请假']

  function toggle(hour: CorrectedHour, state: AttendanceState) {
    // Tapping the chosen state again takes it back.
    hour.state = hour.state === state ? '未处理' : state
    holdSpot()
  }

  /** Takes over what a colleague has marked meanwhile; what the user has changed too is for him to decide again. */
  async function follow() {
    const stored = hoursOf(await ask())
    const decided = corrected.value.filter((hour) => {
      // An hour that the fresh answer lacks falls back to itself and so counts as unchanged.
      const { code } = stored.find(({ classhourId }) => isSame(classhourId, hour.classhourId)) ?? hour
      // Has to be read before code is overwritten below, or an edit could not be told from a
      // colleague's change.
      const shown = stateOf(hour)
      const isEdited = hour.state !== shown
      // Stored even if the hour is refused afterwards, so that the next attempt compares with the
      // state the user has now been told of.
      hour.code = code
      if (!isEdited) hour.state = stateOf(hour)
      // Shown as 请假 and set to 出勤 by the user, an hour is held back if it is now 旷课. If the
      // colleague chose 出勤 as well, both agree and it goes through.
      return isEdited && ![shown, hour.state].includes(stateOf(hour))
    })
    // Stands after the loop, so that the other hours are up to date too when this stops the
    // submission.
    refuseIfAnyDecided(decided.map((hour) => ({ name: hour.span, state: stateOf(hour) })))
  }

  /** The whole day is sent. */
  async function submit() {
    // Has to come before the list is built, which reads the states that follow may replace.
    await follow()
    const classhourStudentAttendanceList = corrected.value.map(({ classhourId: id, state: type }) => ({ id, type }))
    await change('/classhourstudent/classhoursCompleteTheSituationToAttendance', {
      teacherId: getLogin.orgTeacherId,
      stuId,
      classhourStudentAttendanceList,
    })
    // Reached only when the change was taken; after a refusal the sheet stays open with its
    // choices.
    isCorrecting.value = false
  }

  return {
    about: useStudentAbout(() => enrollId),
    isCharge,
    info,
    hasFailed,
    load,
    hours,
    legend,
    mayCorrect,
    correct,
    isCorrecting,
    corrected,
    statesOn,
    toggle,
    submit,
    openWorks: () => go('classResultsAndEvaluation', { classId, stuId }),
  }
}
