/*
 * Loads the attendance of an institution's classes for a search and a period, and opens single
 * class hours from it. A change of `filter` triggers a load, and so does each entry to the screen.
 * What the user asked for is kept in `asked`, outside the controller, while folding and the open
 * class are local to it.
 */
import { computed, onActivated, reactive, ref, toRef, watch } from 'vue'
import { backTo, go, useGoBack } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { SurveyedClass, SurveyedCourse, SurveyedHour } from '@/records/classAttendance'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { runState } from '@/service/session/runState'
import { isSame } from '@/service/text/listHelpers'
import { currentDay, endOfDay } from '@/service/values/days'

/**
 * Turns the slash of the duration into a dash: 2026/12/09, 周三 and 10:00/11:00 become "2026/12/09
 * 周三 10:00-11:00".
 */
export const timeOf = ({ classDate, weekday, classhourDuration }: SurveyedHour) =>
  `${classDate} ${weekday} ${classhourDuration.replace('/', '-')}`

export const classesOf = (course: SurveyedCourse) => course.classClasshourStudentAttendanceList

/** What the user has asked for outlasts the screen. */
const asked = runState(() => ({
  searchName: '',
  /** Without an end it goes on to the present. */
  period: undefined as { startTime: number; endTime?: number } | undefined,
}))

/** How far the attendance of every class is taken in a period, by course, class and class hour. */
export function classAttendaceCtrl() {
  const now = new Date()
  const present = () => new Date().setMilliseconds(0)
  // `toRef` ties the name to `asked`, so typing is remembered directly. The period starts on the
  // first of last month: in January 2027, month -1 gives 2026/12/01. A remembered period is spread
  // last and replaces these defaults.
  const filter = reactive({
    searchName: toRef(asked, 'searchName'),
    startTime: new Date(now.getFullYear(), now.getMonth() - 1).getTime(),
    endTime: present(),
    ...asked.period,
  })
  const {
    value: reply,
    hasFailed,
    load,
  } = useLoaded(() => req('/classhourstudent/getclassattendancebyorgid', { orgId: getLogin.orgId, ...filter }), {
    onEveryEntry: true,
  })
  watch(filter, load)
  const courses = computed(() =>
    reply.value?.courseClasshourStudentAttendanceList?.filter((course) => classesOf(course).length > 0),
  )

  const folded = reactive(new Set<Id>())
  // `delete` returns true for a folded course, which ends the expression; otherwise `add` folds
  // it.
  const fold = ({ courseId }: SurveyedCourse) => folded.delete(courseId) || folded.add(courseId)
  watch(reply, () => folded.clear())
  onActivated(() => folded.clear())

  /** The class whose class hours lie over the list, as it was last loaded. It stays during a visit to one of them. */
  const chosenId = ref<Id>()
  // Looked up by id in the latest reply, so a reload shows new states. It is undefined when the
  // class is no longer among the results.
  const chosen = computed(() =>
    courses.value
      ?.flatMap((course) => classesOf(course).map((row) => ({ course, row })))
      .find(({ row }) => chosenId.value !== undefined && isSame(row.classId, chosenId.value)),
  )
  const choose = (row?: SurveyedClass) => {
    chosenId.value = row?.classId
  }

  function openHour(hour: SurveyedHour) {
    const { course, row } = chosen.value!
    const { courseName, coursePrice, courseId, courseType } = course
    const { classId, className } = row
    const kaoqingtime = { courseName, coursePrice, courseId, courseType, classId, className, time: timeOf(hour) }
    return go('jiaowuKaoQin', { id: '管理无班级id', classhourid: hour.classhourId, kaoqingtime })
  }

  function setPeriod(first: string, last: string) {
    // A last day that is today is stored without an end, so on a later day the period reaches to
    // that day.
    asked.period = {
      startTime: Date.parse(first),
      ...(last !== currentDay() && { endTime: endOfDay(last).getTime() }),
    }
    // `endTime` is reset first, since a period without an end would otherwise leave the former one
    // in the filter.
    Object.assign(filter, { endTime: present() }, asked.period)
  }

  useGoBack(() => backTo('dayBussiness'))

  return { filter, setPeriod, reply, courses, hasFailed, load, folded, fold, chosen, choose, openHour }
}
