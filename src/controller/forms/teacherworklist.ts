/*
 * Loads what a teacher still has to hand over and leads on to the screens where it is done. The
 * counts of students and the list of classes come from the same reply and act as gates: with
 * nothing to hand over, the user gets a notice instead of a new screen.
 */
import { computed } from 'vue'
import { go, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { StudentGroup } from '@/records/handover'
import type { Id } from '@/records/id'
import { change, req } from '@/service/remote/requests'

/** What one teacher has yet to hand over. */
export function teacherworklistController() {
  const { orgTeacherId } = useScreen('teacherworklist').inputs
  const {
    value: work,
    hasFailed,
    load,
  } = useLoaded(
    async () =>
      (await req('/orgteacher/getorgteacherjoindetailinfobyorgteacherid', { orgTeacherId })).orgTeacherJoinDetaliInfo,
    { shows: ['teachers'], onEveryEntry: true },
  )
  // The keys are the names of the student groups, so a group can be used directly to look up its
  // count. Before loading, both counts are undefined and act like zero.
  const counts = computed(() => ({ 在读学员: work.value?.studyStuNum, 正在交流学员: work.value?.communicateStuNum }))
  const classes = computed(() => work.value?.classExchangeInfoList ?? [])

  // One group with students is enough, and all the groups given are passed on: counts of 0 and 3
  // still open the screen with both.
  const handStudentsOver = (...groups: StudentGroup[]) =>
    groups.some((group) => counts.value[group]) ? go('TU1461', { orgTeacherId, groups }) : showAlert('暂无可交接学员')

  // The check looks at the whole list, not at the given class. Without a `classId` the next screen
  // is opened for no class in particular.
  const handClassesOver = (classId?: Id) =>
    classes.value.length ? go('TU1462teachhandover', { orgTeacherId, classId }) : showAlert('暂无可交接班级')

  // Sends the wanted state itself rather than a switch, so the caller has to know which one to
  // set.
  const setDismissed = (dismissTag: boolean) =>
    change('/orgteacher/setorgteacherdismissornot', { orgTeacherId, dismissTag })

  return { work, counts, classes, hasFailed, load, handStudentsOver, handClassesOver, setDismissed }
}
