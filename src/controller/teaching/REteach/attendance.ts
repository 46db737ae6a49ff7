import { computed, reactive, ref, watch } from 'vue'
import { ask } from '@/app/history'
import { holdSpot, showOver } from '@/app/overlays'
import { confirmAlert, prompt, shortToast, showAlert } from '@/app/prompts'
import ParentalLeave from '@/component/classes/ParentalLeave.vue'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { AttendanceState } from '@/records/classhour'
import type { TeachingMark, TeachingStudent } from '@/records/teaching'
import { fullLessonTime } from '@/service/classes/lessonTime'
import { refuseIfAnyDecided } from '@/service/classes/markStudent'
import { getLogin } from '@/service/remote/environment'
import { change, Failure } from '@/service/remote/requests'
import { getRole } from '@/service/session/permissions'
import { getMidClassInfo, type OwnClasshour, type useOwnClasshours } from './classHours'

export const signIns = ['主课签到', '助教签到'] as const
type SignIn = (typeof signIns)[number]

const secondMainTeacher = '该课时已有其他主课老师签到'
export const keyOf = ({ enrollId, enrollAuditionId }: TeachingStudent) => `${enrollId}/${enrollAuditionId ?? ''}`
const expectedIn = (hour?: OwnClasshour) =>
  hour?.mid?.classStudentList.filter(({ adjustClshInfo }) => !adjustClshInfo) ?? []
/** The student in the record of the class hour as it is by now. */
const entryOf = (hour: OwnClasshour, student: TeachingStudent) =>
  expectedIn(hour).find((each) => keyOf(each) === keyOf(student))
/** An absence without its kind is stored as one of either kind. */
const isStored = (mark: TeachingMark, { type }: TeachingStudent) =>
  mark === type || (mark === '缺勤' && (type === '请假' || type === '旷课'))
const remindOfFees = (text: string) => prompt({ title: '温馨提示', text, buttons: ['我知道了'] })

/** A teacher who may decide says what kind of absence it is; otherwise the service does. */
async function kindOfAbsence(student: TeachingStudent): Promise<TeachingMark | undefined> {
  const { label, qingJiaLimitNum = -1, yiQingJiaNum } = student
  if (!getRole(['attendance_tag']) || label === '预约试课') return '缺勤'
  const warning = qingJiaLimitNum === -1 ? '' : `\n(学员剩余可请假${Math.max(qingJiaLimitNum - yiQingJiaNum, 0)}次)`
  const buttons = ['请假(不扣课时)', '旷课(扣课时)']
  const answer = await prompt({ text: ['请设置学员缺勤类型', { warning }], buttons })
  if (answer) return answer === buttons[0] ? '请假' : '旷课'
}

/** The sign-in and the marks of the current class hour. They lie over the loaded record until they are submitted. */
export function useAttendance(
  { current, loadPage }: ReturnType<typeof useOwnClasshours>,
  goStuInfo: (student: TeachingStudent) => unknown,
) {
  const record = computed(() => current.value?.mid)
  const students = computed(() => record.value?.classStudentList ?? [])
  const expected = computed(() => expectedIn(current.value))
  const chuqingnum = computed(
    () => students.value.filter((row) => row.type === '出勤' && !row.adjustClshInfo?.includes('调出至')).length,
  )

  /** `seen` is what stood there when the student was marked; what is loaded later lies hidden beneath the mark. */
  const marks = reactive(new Map<string, { mark: TeachingMark; seen: TeachingMark }>())
  const markOf = (student: TeachingStudent) => marks.get(keyOf(student))?.mark ?? student.type
  const seenOf = (student: TeachingStudent) => marks.get(keyOf(student))?.seen ?? student.type
  function setMark(student: TeachingStudent, mark: TeachingMark) {
    if (mark === student.type) marks.delete(keyOf(student))
    else marks.set(keyOf(student), { mark, seen: seenOf(student) })
  }
  // A mark whose reply was lost can be in the record that is loaded next.
  watch(
    record,
    () => {
      for (const [key, { mark }] of marks) {
        // A student with two charges can stand there twice.
        const entries = expected.value.filter((student) => keyOf(student) === key)
        if (entries.every((student) => isStored(mark, student))) marks.delete(key)
      }
    },
    { flush: 'sync' },
  )
  const changed = computed(() => expected.value.filter((student) => markOf(student) !== student.type))
  const selectAll = computed(() => expected.value.every((student) => markOf(student) === '出勤'))

  /** "refused": somebody else is the main teacher, and the choice has to be made again. */
  const chosen = ref<SignIn | 'refused'>()
  const wasMain = computed(() => Boolean(record.value?.isTeacherSign && record.value.isConductClassTeacher))
  const seltea = computed(() => {
    if (chosen.value) return chosen.value === 'refused' ? undefined : chosen.value
    return record.value?.isTeacherSign ? signIns[wasMain.value ? 0 : 1] : undefined
  })
  const haschangekq = computed(
    () => changed.value.length > 0 || chosen.value === 'refused' || (seltea.value === '主课签到') !== wasMain.value,
  )

  function reset() {
    marks.clear()
    chosen.value = undefined
  }
  watch(current, reset, { flush: 'sync' })

  async function mayLeave() {
    if (!haschangekq.value) return true
    if (!(await confirmAlert('您修改的考勤信息未提交，确定离开吗'))) return false
    reset()
    return true
  }

  function changeteakaoqing(signIn: SignIn) {
    chosen.value = signIn
  }

  async function changestukaoqing(tapped: TeachingMark, student: TeachingStudent) {
    const hour = current.value
    const mark = tapped === markOf(student) ? '未处理' : tapped === '缺勤' ? await kindOfAbsence(student) : tapped
    // A question that stays open overnight is answered on the next lesson's day.
    if (mark && hour === current.value) setMark(student, mark)
    holdSpot()
    if (mark === '出勤' && student.lastClassHour) await remindOfFees('该学员费用已经用完，请提醒续费')
  }

  async function toggleAll() {
    const mark = selectAll.value ? '未处理' : '出勤'
    for (const student of expected.value) setMark(student, mark)
    holdSpot()
    const unpaid = expected.value.filter(({ lastClassHour }) => lastClassHour)
    if (mark === '出勤' && unpaid.length) {
      const names = unpaid.map(({ name }) => name).join('、')
      await remindOfFees(`部分学员费用已经用完，请提醒续费\n${names}`)
    }
  }

  /** The marks are stored by now, whatever becomes of this. */
  async function showStored(hour: OwnClasshour) {
    hour.after = undefined
    await loadPage()
  }

  /**
   * Loads the record again, and refuses to replace what a colleague has decided meanwhile on the students who are to be
   * marked. The user is told of that, and the marks stay for another try.
   */
  async function follow(hour: OwnClasshour, marked: TeachingStudent[], newMarkOf = markOf) {
    const shown = marked.map((student) => ({ student, seen: seenOf(student) }))
    await getMidClassInfo(hour)
    const decided = shown.flatMap(({ student, seen }) => {
      const stored = entryOf(hour, student)
      if (stored && [seen, newMarkOf(stored)].some((mark) => isStored(mark, stored))) return []
      const own = marks.get(keyOf(student))
      if (stored && own) own.seen = stored.type
      return [{ name: student.name, state: stored?.type }]
    })
    refuseIfAnyDecided(decided)
  }

  async function turn() {
    if (!seltea.value) return showAlert('您尚未签到，请签到后再提交')
    const hour = current.value!
    const isMain = seltea.value === '主课签到'
    await follow(hour, changed.value)
    const params = {
      teacherId: getLogin.orgTeacherId,
      classhourId: hour.classhourId,
      conductTeacherStatus: isMain,
      classhourStudentAttendanceList: changed.value.map((student) => {
        const { stuId: id, leaveAdvance, enrollAuditionId } = student
        return { id, type: markOf(student), leaveAdvance, enrollAuditionId }
      }),
    }
    try {
      await change('/classhourstudent/updataKaoqingInfo', params)
    } catch (error) {
      if (!(error instanceof Failure && error.message === secondMainTeacher)) throw error
      chosen.value = 'refused'
      return showAlert(secondMainTeacher)
    }
    for (const student of changed.value) student.type = markOf(student)
    Object.assign(hour.mid!, { isTeacherSign: true, isConductClassTeacher: isMain })
    reset()
    shortToast('考勤记录提交成功')
    await showStored(hour)
  }

  /** Settles what the parents asked for at once; the other marks stay as they are. */
  async function parentaLeave(student: TeachingStudent) {
    const hour = current.value!
    async function setKaoQin(state: AttendanceState) {
      const { enrollId, label, stuId = student.enrollAuditionId! } = student
      const mark = { classhourId: hour.classhourId, stuId, enrollId, teacherId: getLogin.orgTeacherId, state, label }
      await follow(hour, [entryOf(hour, student) ?? student], () => state)
      await change('/jiaowu/updateKaoQin', mark)
      marks.delete(keyOf(student))
      entryOf(hour, student)!.type = state
      showStored(hour)
    }
    const mayDecide = hour.mid!.canCheckAttendance && getRole(['attendance_tag'])
    if (await showOver(ParentalLeave, { student, setKaoQin: mayDecide ? setKaoQin : undefined }))
      await goStuInfo(student)
  }

  async function addclass() {
    const { classhourId, classId, className, classDate, timeDuration } = current.value!
    const way = await chooseOption('添加学员', ['临时调入', '临时加课', '预约试课'])
    const time = fullLessonTime(classDate, timeDuration)
    const { courseId } = record.value!
    const target = { classhourId, classId, courseId, className, time, place: '教学' } as const
    if (way === '预约试课') await ask('moreStuOrderTryCoursePack', target)
    else if (way) await ask(way === '临时调入' ? 'tempAdjustClasshour' : 'tempAddClasshour', target)
  }

  return {
    students,
    tatalstunum: computed(() => expected.value.length),
    chuqingnum,
    markOf,
    selectAll,
    seltea,
    haschangekq,
    mayLeave,
    changeteakaoqing,
    changestukaoqing,
    toggleAll,
    reset,
    turn,
    parentaLeave,
    addclass,
    goStuInfo,
  }
}

export type Attendance = ReturnType<typeof useAttendance>
