/*
 * Shows who takes part in one class hour and lets the user change a student's state or move
 * students in and out. The list is loaded on each entry with the present search; where the
 * complete or latest list matters, it is requested again with an empty name. Changes of state are
 * sent from here, whereas moves and extra lessons continue on the screen TU149, which is told the
 * kind by a `type` from 1 to 3.
 */
import { computed, onDeactivated, ref } from 'vue'
import { go, useScreen } from '@/app/history'
import { confirmAlert } from '@/app/prompts'
import { stateOptions } from '@/component/classes/attendanceChoices'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOption, type Option } from '@/component/sheets/chooseOption'
import { type AttendanceDetail, type DetailStudent, detailStates, stateChanges } from '@/records/classAttendance'
import { refuseIfAnyDecided } from '@/service/classes/markStudent'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { bothNames, withAlias } from '@/service/text/textHelpers'

/**
 * A status without an entry in `detailStates` counts as 未处理.
 */
export const stateOf = ({ attendanceStatus }: DetailStudent) => detailStates[attendanceStatus] ?? '未处理'

export const groupsOf = ({ classhourAttendanceDetail }: AttendanceDetail) =>
  classhourAttendanceDetail.classhourStudentMidClassAttendanceForAlphabetList

const studentsOf = (reply: AttendanceDetail) =>
  groupsOf(reply).flatMap((group) => group.classhourStudentMidClassAttendanceList)

function optionsFor(student: DetailStudent) {
  const options: Option<keyof typeof stateChanges | '临时调出'>[] = stateOptions(student.name, stateOf(student))
  // Someone present gets neither of the moves below; the state has to be changed first.
  if (stateOf(student) === '出勤') return options
  // Moving out needs a `stuId`, which `transferOut` passes on as `studentId`.
  if (student.stuId) options.push({ id: '临时调出', text: '临时调出' })
  if (student.temporaryInto) options.push({ id: '调回原课时', text: '调回原课时' })
  return options
}

/** The teachers and students of one class hour, with the ways to change who they are and how they attend. */
export function classAttendanceEditCtrl() {
  const { inputs, finish } = useScreen('classAttendanceEdit')
  const { classhourid: classhourId, kaoqingtime: { time } = { time: '' } } = inputs

  const search = ref('')
  const request = (name: string) => req('/classhour/getclasshourattendancedetailbyclasshourid', { classhourId, name })
  const {
    value: reply,
    hasFailed,
    load,
  } = useLoaded(() => request(search.value), { shows: ['attendance'], onEveryEntry: true })
  const detail = computed(() => reply.value?.classhourAttendanceDetail)
  // Emptying the search on leaving makes the load at the next entry cover everyone.
  onDeactivated(() => {
    search.value = ''
  })

  function seach(text: string) {
    // Set before loading, because the loader reads `search.value`.
    search.value = text
    return load()
  }

  function thisHour() {
    const { courseName, className } = detail.value!
    return { courseName, className, classhourId, classhourInfo: time }
  }

  async function transferOut(student: DetailStudent) {
    const { stuId, name, aliasName, chargeType } = student
    // A missing `chargeType` raises no question. Declining ends here, before the next screen is
    // opened.
    if (chargeType?.[1] === '期' && !(await confirmAlert('当前学员是按时间缴费方式，请确认是否临时调出？'))) return
    const leaver = { studentId: stuId, stuName: bothNames([name, aliasName]), notOn: stateOf(student) === '旷课' }
    await go('TU149', { type: 2, dateTransfer: { ...thisHour(), ...leaver, coursePrice: detail.value!.unitPrice } })
  }

  async function changeStudent(student: DetailStudent) {
    const option = await chooseOption(withAlias(student.name, student.aliasName), optionsFor(student))
    if (!option) return
    if (option === '临时调出') return transferOut(student)
    const { stuId, enrollAuditionId, name } = student
    // Requested with an empty name so that a search can't hide the student. Both ids have to
    // match, since one alone may be missing.
    const stored = studentsOf(await request('')).find(
      (each) => isSame(each.stuId, stuId) && isSame(each.enrollAuditionId, enrollAuditionId),
    )
    const state = stored && stateOf(stored)
    // Say 未处理 is shown, 请假 is stored and 旷课 is chosen: all three differ, so the check is called.
    // If the stored state already equals the choice, nobody's decision is overturned and it is
    // skipped. A student no longer in the list gives undefined, which differs as well.
    if (state !== stateOf(student) && state !== option) refuseIfAnyDecided([{ name, state }])
    // An empty `enrollAuditionId` is sent as undefined.
    const entry = { classhourId, stuId, enrollAuditionId: enrollAuditionId || undefined }
    await change('/classhour/changestudentstate', {
      ...entry,
      teacherId: getLogin.orgTeacherId,
      teacherState: '管理老师',
      state: stateChanges[option],
    })
  }

  /** Those whom a search hides are in the class hour too, and mustn't be offered again. */
  async function bringIn(way: '调入' | '加入') {
    // Without a search the loaded reply is already complete and saves a request.
    const all = search.value ? await request('') : reply.value!
    // `?? []` makes `flatMap` drop entries without a `stuId`.
    const stuList = studentsOf(all).flatMap(({ stuId }) => stuId ?? [])
    const { courseType, courseId, unitPrice } = all.classhourAttendanceDetail
    const question = `当前课时为一对一课程，${stuList.length ? '已有一名学员，' : ''}请确认是否临时${way}其他学员？`
    // Course type 1 is the one-to-one course that the question speaks of.
    if (courseType === 1 && !(await confirmAlert(question))) return
    const dateTransfer = { ...thisHour(), stuList }
    // Moving in passes the price along, an extra lesson the course.
    if (way === '调入') await go('TU149', { type: 1, dateTransfer: { ...dateTransfer, coursePrice: unitPrice } })
    else await go('TU149', { type: 3, dateTransfer: { ...dateTransfer, courseId } })
  }

  return {
    classhourId,
    time,
    search,
    seach,
    reply,
    detail,
    hasFailed,
    load,
    changeStudent,
    bringIn,
    leave: () => finish('classAttendace'),
  }
}
