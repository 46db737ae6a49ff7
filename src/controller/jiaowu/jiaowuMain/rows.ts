import { go } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import type { ClassRow } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'
import { removeArrayElement } from '@/service/listHelpers'
import { req } from '@/service/requests'
import { data } from '@/service/scratchPad'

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
  if (!(await req('/course/deletecourse', { id }))) return showAlert('课程未能删除，请稍后再试。')
  removeArrayElement(data.jiaowu.courseList!, id)
}

export async function deleteClass({ id, name, isDelete }: ClassRow) {
  if (!isDelete) return showAlert('该班级已有学员考勤记录，不可删除')
  if (!(await confirmAlert(`您是否确认删除${name}班？`))) return
  if (!(await req('/classes/deleteclassbyclassid', { id }))) return showAlert('班级未能删除，请稍后再试。')
  removeArrayElement(data.jiaowu.classList!, id)
}
