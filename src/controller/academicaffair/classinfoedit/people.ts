/*
 * Changes who teaches a class and who attends it. Teachers of the roles 1 and 2 are saved with the
 * class through `holdinfo`. Those of role 3 have requests of their own, after which the class is
 * loaded again. Students are added on another screen and removed by the roster's helper.
 */
import { ref } from 'vue'
import { askAndSave, go } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { removeFromClass } from '@/component/classes/useRoster'
import type { Id } from '@/records/id'
import type { OlderClassStudent } from '@/records/olderClass'
import { change, req } from '@/service/remote/requests'
import { getRole, getTeacherRole } from '@/service/session/permissions'
import { candidatesFor, idsOf, type Role } from '../olderFields'
import type { StoredClass } from './storedClass'

export function useTeachers({ classId, info, load, holdinfo }: StoredClass) {
  /** Whatever step is refused, the class then shows who is left. */
  async function replaceBackups(teacherIdList: Id[]) {
    try {
      // The old ones go before the new list is written; the other way round, a teacher who is on
      // both lists would be lost.
      for (const teacherId of idsOf(info.value.teachers[3])) {
        await change('/classauxteacher/deletebyclassidandteacherid', { classId, teacherId })
      }
      await change('/classauxteacher/createlistbyclassid', { classId, teacherIdList })
    } finally {
      // Runs after a refusal as well, and the error still reaches the caller.
      await load()
    }
  }

  const chooseteacher = (role: Role) =>
    askAndSave(
      'GU18SelectRole',
      { ...candidatesFor(role, info.value.teachers), isRemove: role === 1 },
      async (chosen) => {
        // Role 1 can't be emptied, since saving the class reads the id of its first teacher: an
        // empty choice changes nothing. Role 2 can be, and is then saved as null.
        if (role === 3) await replaceBackups(idsOf(chosen))
        else if (role === 2 || chosen.length) await holdinfo({ teachers: { [role]: chosen } })
      },
    )

  return { chooseteacher }
}

export function useStudents({ classId, info }: StoredClass) {
  const isRemoving = ref(false)

  async function chooseStu() {
    if (!(await getTeacherRole.get([3]))) return showAlert('请开通教务老师权限！')
    // The picker offers the charges of a course, and the editor's record doesn't say which it is.
    const { courseId } = await req('/jiaowu/getClass', { classId })
    const { className, courseType } = info.value
    await go('newaddStu', { classId, className, courseId, courseType: courseType === 1 ? 1 : null })
  }

  // If the removal throws, the line after it is skipped and the page stays in removing mode.
  async function deletestu({ stuId, stuName }: OlderClassStudent) {
    await removeFromClass(classId, stuId, stuName)
    isRemoving.value = false
  }

  // The first three roles open any student. Others need 'zs_trace_tag', and the student must be
  // their own.
  const canOpen = ({ isSelf }: OlderClassStudent) =>
    getRole(['boss_tag', 'ceo_tag', 'guanli_tag']) || (isSelf && getRole(['zs_trace_tag']))

  const goToStuInfo = ({ stuId, enrollId }: OlderClassStudent) => go('TU131', { stuId, enrollId })

  return { isRemoving, chooseStu, deletestu, canOpen, goToStuInfo }
}
