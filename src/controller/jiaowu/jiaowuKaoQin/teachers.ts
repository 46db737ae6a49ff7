/*
 * Lists the teachers who signed in for the current class hour, the main one first, and lets their
 * role be switched or their attendance deleted. The list is derived from the loaded attendance, so
 * a change shows once the class hour has been reloaded.
 */
import { computed } from 'vue'
import { go } from '@/app/history'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { SignedInTeacher } from '@/records/attendance'
import { change } from '@/service/remote/requests'
import type { Workspace } from './workspace'

/** An assistant has no type. */
type TeacherInRole = SignedInTeacher & { type?: '主课' }

/** The teachers who signed in for the current class hour. */
export function useTeachers({ curItem, reload }: Workspace) {
  const mainTeacher = computed(() => curItem.value!.mid!.teachList.mainTeacher)
  const tip = computed(() => (mainTeacher.value ? '已签到老师' : '请添加主课签到老师'))
  // The main teacher is copied to carry the type, which leaves the loaded record as it was.
  const teachList = computed((): TeacherInRole[] => {
    const { matchTeacher } = curItem.value!.mid!.teachList
    return mainTeacher.value ? [{ ...mainTeacher.value, type: '主课' }, ...matchTeacher] : matchTeacher
  })

  async function changeTeacher({ id: teacherId, name, type }: TeacherInRole) {
    const hour = curItem.value!
    // The id of an option is the answer to whether the teacher is deleted; `false` therefore means
    // switching the role.
    const options = [
      { id: false, text: `将该老师设置为${type ? '助教老师' : '主课老师'}` },
      { id: true, text: '删除该老师的考勤', danger: true },
    ]
    await chooseOption(name, options, async (isDeleted) => {
      const params = { classhourId: hour.classhourId, teacherId, delete: isDeleted }
      await change('/classhour/changeteachertype', params, { confirmedBy: 'truthyReply' })
      // The sheet gets its `true` only after the reload, which is for the class hour that was
      // current when it opened.
      await reload(hour)
      return true
    })
  }

  const addTeacher = () => go('addTeacherAttendance', { classhourid: curItem.value!.classhourId, mainteacher: 'false' })

  return { tip, teachList, changeTeacher, addTeacher }
}
