import { watch } from 'vue'
import { ask, useLeaveGuard } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useTab } from '@/component/frame/useTab'
import { useToday } from '@/component/frame/useToday'
import type { Phase } from '@/records/classhour'
import type { Id } from '@/records/id'
import { getRole } from '@/service/session/permissions'
import { useAttendance } from './REteach/attendance'
import { type OwnClasshour, useOwnClasshours } from './REteach/classHours'

/**
 * The teaching tab: a teacher's own class hours before, during and after the lesson. It opens its screens with `ask`,
 * and so is as it was left when they end.
 */
export function REteachCtrl() {
  useTab('jiaoxue')
  const hours = useOwnClasshours()
  const attendance = useAttendance(hours, goStuInfo)
  const { haschangekq, mayLeave } = attendance
  useLeaveGuard(mayLeave)
  // Marks that aren't submitted keep their lesson.
  watch(useToday(), () => hours.grant && (haschangekq.value ? hours.load() : hours.startDay()))

  async function changeTab(phase: Phase) {
    if (phase === 2 && haschangekq.value) await hours.loadPage()
    else if (await mayLeave()) await hours.changePhase(phase)
  }

  async function changid(hour: OwnClasshour) {
    if (hour === hours.current.value || (await mayLeave())) await hours.pick(hour)
  }

  async function goStuInfo({ enrollId }: { enrollId: Id }) {
    if (getRole(['check_stu'])) await ask('TU42stustatus', { enrollId, tabindex: 3 })
  }

  async function goTeacherHeadquartersCourseList() {
    if (hours.reply.value?.hasHeadquartersLesson) await ask('teacherHeadquartersCourseList')
    else await showAlert('该功能为总部系统分发课件功能，您尚无权限查看。 ')
  }

  return {
    hours,
    attendance,
    grantStatistics: getRole(['jx_kexiao_tag']),
    changeTab,
    changid,
    goStuInfo,
    goTeacherHeadquartersCourseList,
    goStatistics: () => ask('teacherClasshourCount', { isOwn: true }),
  }
}
