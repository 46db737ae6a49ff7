import { confirmAlert, showAlert } from '@/app/prompts'
import type { CourseRow } from '@/records/course'
import { keptLists } from '@/service/classes/keptLists'
import { announce } from '@/service/remote/announcements'
import { change } from '@/service/remote/requests'
import { removeArrayElement } from '@/service/text/listHelpers'

/** Deletes a course without attendance records, with its classes, if the user agrees; tells whether it is gone. */
export async function deleteCourse({ id, name, isDelete }: Pick<CourseRow, 'id' | 'name' | 'isDelete'>) {
  if (!isDelete) {
    await showAlert('该课程下的班级已有学员考勤记录，不可删除')
    return false
  }
  if (!(await confirmAlert(`您是否确认删除${name}课？`))) return false
  await change('/course/deletecourse', { id })
  if (keptLists.courseList) removeArrayElement(keptLists.courseList, id)
  announce('courses', 'classes', 'classHours')
  return true
}
