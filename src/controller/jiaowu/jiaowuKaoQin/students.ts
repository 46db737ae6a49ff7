/*
 * Derives the student list and its counts from the current class hour and carries out what is
 * chosen for a student. A choice either leads to another screen, removes the student through the
 * service, or ends in one shared saving step. That step holds on to the class hour it began with,
 * because another one can become current while it waits. The parents' request for leave takes the
 * same saving step.
 */
import { computed, reactive } from 'vue'
import { whileBusy } from '@/app/busy'
import { go } from '@/app/history'
import { showOver } from '@/app/overlays'
import { confirmAlert, prompt, shortToast, showAlert } from '@/app/prompts'
import { askBeyondLimit } from '@/component/classes/attendanceChoices'
import ParentalLeave from '@/component/classes/ParentalLeave.vue'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { WorkspaceClasshour } from '@/records/attendance'
import type { AttendanceState, ClasshourStudent } from '@/records/classhour'
import { fullLessonTime } from '@/service/classes/lessonTime'
import { markStudent, refuseIfDecided } from '@/service/classes/markStudent'
import { tellLoadError } from '@/service/remote/errors'
import { failsAs } from '@/service/remote/failsAs'
import { change } from '@/service/remote/requests'
import { bothNames, withAlias } from '@/service/text/textHelpers'
import { getMidData } from './attendance'
import { studentOptions } from './studentOptions'
import type { Workspace } from './workspace'

/** The id of a trial is that of its booking, which can also be that of a student. */
export const keyOf = ({ id, enrollId }: ClasshourStudent) => `${id}/${enrollId}`

/** The students of the current class hour, and how each attends it. */
export function useStudents({ curItem, course, showsMark, goStuInfo }: Workspace) {
  // Requires that the attendance of the current class hour is loaded; reading it earlier throws.
  const stuList = computed(() => curItem.value!.mid!.stuList)
  const count = (state: AttendanceState) => stuList.value.filter((student) => student.state === state).length
  const counts = computed(() => ({
    totalStuNum: stuList.value.filter(({ label }) => label !== '临时调出').length,
    chuqin: count('出勤'),
    qingjia: count('请假'),
    kuangke: count('旷课'),
    weichuli: count('未处理'),
  }))

  /** Marks that are on their way. The next student can be marked meanwhile. */
  const underWay = reactive(new Set<string>())
  // The class hour is part of the key, so a student with a mark on its way in one hour is not
  // shown as busy in another.
  const entryOf = (student: ClasshourStudent) => `${curItem.value!.classhourId}/${keyOf(student)}`
  const isUnderWay = (student: ClasshourStudent) => underWay.has(entryOf(student))

  // Looks the student up anew, since a reload replaces the list and leaves older student objects
  // outside it.
  const entryIn = ({ mid }: WorkspaceClasshour, student: ClasshourStudent) =>
    mid?.stuList.find((each) => keyOf(each) === keyOf(student))

  // Sends the mark first and changes the shown list only once that has succeeded. A failure passes
  // through `finally` to the caller, and nothing after it runs.
  async function save(student: ClasshourStudent, state: AttendanceState | '调回原课时') {
    const hour = curItem.value!
    const { id: stuId, name, enrollId, label, state: shown } = student
    // Computed once, before any waiting: by the time of `finally` the current class hour may have
    // changed, and a new key would leave the old one in the set.
    const entry = entryOf(student)
    underWay.add(entry)
    try {
      const mark = { classhourId: hour.classhourId, stuId, enrollId, state, label }
      const sent = markStudent(mark, shown, { quiet: true })
      // The next student's sheet can be open by now.
      await failsAs(`${name}的考勤未保存`, sent, `${name}的考勤未收到处理结果`)
    } finally {
      underWay.delete(entry)
    }
    showsMark()
    const marked = entryIn(hour, student)
    // Going back to the original class hour is no attendance state, so the entry stays as it is
    // until the reload below brings the new list.
    if (marked && state !== '调回原课时') marked.state = state
    // The summary may rest on the old mark; once dropped, it is loaded again when its tab is
    // opened.
    hour.after = undefined
    // Not awaited, so the mark counts as done without it; a failure is told but doesn't undo the
    // mark.
    getMidData(hour, { quiet: true }).catch(tellLoadError)
  }

  async function settleLeave(student: ClasshourStudent): Promise<AttendanceState | undefined> {
    const { qingJiaLimitNum = -1, yiQingJiaNum } = student
    // -1 stands for no limit. With a limit of 3, a student with 2 leaves gets another at once,
    // while one with 3 leads to the question whether it counts as leave or truancy.
    if (qingJiaLimitNum === -1 || yiQingJiaNum < qingJiaLimitNum) return '请假'
    return askBeyondLimit(student, ['请假(不扣课时)', '旷课(扣课时)'])
  }

  async function turnout({ id, name, aliasName, state, spendType }: ClasshourStudent) {
    const isByTime = spendType.includes('按时间')
    if (isByTime && !(await confirmAlert('当前学员是按时间缴费方式，请确认是否临时调出？'))) return
    const { classhourId, className, classDate, timeDuration } = curItem.value!
    const { classId, courseName, coursePrice } = course.value
    const dateTransfer = {
      courseName,
      className,
      classhourId,
      classhourInfo: fullLessonTime(classDate, timeDuration),
      studentId: id,
      stuName: bothNames([name, aliasName]),
      notOn: state === '旷课',
      coursePrice,
    }
    await go('TU149', { type: 2, classId, dateTransfer })
  }

  /** Without a main teacher nobody has been taught. */
  async function isPossible(option: string): Promise<boolean> {
    // Given to the sheet as its check on a picked option; only marking as present depends on the
    // main teacher.
    if (option !== '出勤' || curItem.value!.mid!.teachList.mainTeacher) return true
    await showAlert('请首先添加主课老师签到，然后设置出勤状态')
    return false
  }

  async function updateKaoQin(student: ClasshourStudent) {
    const hour = curItem.value!
    const { classhourId, classDate } = hour
    const { id, enrollId, label, state: shown, lastClassHour } = student
    const title = withAlias(student.name, student.aliasName)
    const option = await chooseOption(title, studentOptions(student, classDate), isPossible)
    if (!option) return
    if (option === '临时调出') return turnout(student)
    if (option === '取消预约试课') {
      // Awaited before the change is sent, so a rejection here leaves the booking untouched.
      await refuseIfDecided({ classhourId, enrollId, label }, shown)
      await change('/enrollaudition/cancelthisclasshour', { enrollAuditionId: id, auditionStatus: '取消预约' })
      return
    }
    if (option === '将该学员从本节课删除') {
      await refuseIfDecided({ classhourId, enrollId, label }, shown)
      await change('/jiaowu/setStuOutClasshour', { classhourId, stuId: id, label })
      return shortToast('删除成功')
    }
    if (option === '出勤' && lastClassHour) {
      // Not awaited: the reminder appears while the mark is already being saved.
      prompt({ title: '温馨提示', text: '该学员费用已经用完，请提醒续费', buttons: ['我知道了'] })
    }
    // May come out undefined if the question about the limit is left without an answer, and then
    // nothing is saved.
    const state = option === '请假' && label !== '预约试课' ? await settleLeave(student) : option
    if (state) await save(student, state)
  }

  /** Settles what the parents asked for. */
  async function parentaLeave(student: ClasshourStudent) {
    const hour = curItem.value!
    // The sheet outlives a refusal, and the list is loaded again by then.
    const setKaoQin = (state: AttendanceState) => whileBusy(save(entryIn(hour, student) ?? student, state))
    // Leads on to the student's own screen only if the sheet closes with a truthy result.
    if (await showOver(ParentalLeave, { student, setKaoQin })) await goStuInfo(student)
  }

  return { stuList, counts, isUnderWay, updateKaoQin, parentaLeave }
}
