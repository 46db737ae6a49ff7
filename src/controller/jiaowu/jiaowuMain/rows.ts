import { go } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import type { ClassRow } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'
import { data } from '@/service/handOver/scratchPad'
import { change } from '@/service/remote/requests'
import { removeArrayElement } from '@/service/text/listHelpers'

export function editCourse({ id }: CourseRow) {
  data.jiaowu.courseId = id
  return go('updateCourse')
}

export function editClass({ id }: ClassRow) {
  data.jiaowu.classId = id
  return go('updateClass')
}

export async function deleteCourse({ id, name, isDelete }: CourseRow) {
  if (!isDelete) return showAlert('该课程下的班级已有学员考勤记录，不可删除')
  if (!(await confirmAlert(`您是否确认删除${name}课？`))) return
  await change('/course/deletecourse', { id })
  removeArrayElement(data.jiaowu.courseList!, id)
}
