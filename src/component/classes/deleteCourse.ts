/*
 * Deletes a course together with its classes. The classes are read twice, before the question to
 * name them and after it to compare, so that the consent covers what is really deleted. The kept
 * course list is trimmed only once the service call has gone through.
 */
import { confirmAlert, showAlert } from '@/app/prompts'
import type { CourseRow } from '@/records/course'
import type { Id } from '@/records/id'
import type { OlderClassRow } from '@/records/olderClass'
import { keptLists } from '@/service/classes/keptLists'
import { getLogin } from '@/service/remote/environment'
import { refuseIfChanged } from '@/service/remote/refuseIfChanged'
import { change, req } from '@/service/remote/requests'
import { isSame, removeArrayElement } from '@/service/text/listHelpers'

/**
 * Asks for a single page of 1000 classes; those beyond it would be neither named nor compared. A
 * reply without a list counts as no classes.
 */
async function askClasses(courseId: Id) {
  const all = {
    courseType: '',
    subjectId: '',
    name: '',
    page: 1,
    num: 1000,
    minAge: 0,
    maxAge: 99,
    orderType: 2,
  } as const
  const path = '/classes/classesgetbyordertypeandselectmethod'
  return (await req(path, { ...all, orgId: getLogin.orgId, courseId })).classInfoList ?? []
}

/** Those with students first. */
const named = (classes: OlderClassRow[]) =>
  [...classes]
    .sort((a, b) => b.classStudentNum - a.classStudentNum)
    .map(({ className, classStudentNum: count }) => (count ? `${className}（${count}名学员）` : className))
    .join('、')

/** Deletes a course without attendance records, with its classes, if the user agrees; tells whether it is gone. */
export async function deleteCourse({ id, name, isDelete }: Pick<CourseRow, 'id' | 'name' | 'isDelete'>) {
  if (!isDelete) {
    await showAlert('该课程下的班级已有学员考勤记录，不可删除')
    return false
  }
  const shown = await askClasses(id)
  const classes = shown.length ? `\n课程内有${named(shown)}。` : ''
  if (!(await confirmAlert(`您是否确认删除${name}课？${classes}`))) return false
  // A class counts as shown if it was listed with at least as many students as it has now: listed
  // with 5, it passes with 4 but not with 6.
  const isShown = ({ classId, classStudentNum }: OlderClassRow) =>
    shown.some((each) => isSame(each.classId, classId) && each.classStudentNum >= classStudentNum)
  // This must follow the consent, since it finds what was added while the question stood open.
  const grown = (await askClasses(id)).filter((each) => !isShown(each))
  refuseIfChanged([], grown, `课程内的${named(grown)}`)
  await change('/course/deletecourse', { id })
  if (keptLists.courseList) removeArrayElement(keptLists.courseList, id)
  return true
}
