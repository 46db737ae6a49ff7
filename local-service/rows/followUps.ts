import type { FollowUpRecord, TrialBooking, TrialCourse } from '@/records/followUp'
import type { FollowUp, Id, StudentAttendance } from '../records'
import { dayOf, timeOf } from '../rules/days'
import { trialsOf } from '../rules/leads'
import type { Store } from '../store'

export const followUpTime = ({ madeAt }: Pick<FollowUp, 'madeAt'>) => `${dayOf(madeAt)} ${timeOf(madeAt)}`

export function followUpRecord(store: Store, entry: Omit<FollowUp, 'id'>): FollowUpRecord {
  const { type, taskId, orgTeacherId, lines, medias = [], next } = entry
  const head = { type, teachName: store.orgTeachers.get(orgTeacherId)?.aliasname ?? '', dateTime: followUpTime(entry) }
  const task = store.followTasks.get(taskId)
  if (!task) {
    const plan = { nextPlanContent: next ? [`下次跟进：${next.content}`] : [], nextPlanDate: next?.date ?? '' }
    return { ...head, ...plan, taskType: '系统记录', info: lines, medias }
  }
  const planned = next ? [`下次跟进：${next.date} ${next.content}`] : []
  return {
    ...head,
    taskType: task.type,
    info: [...lines, ...planned, `任务内容：${task.content}`],
    taskMedias: medias.length ? [{ index: lines.length, mediaDtos: medias }] : [],
  }
}

const bookingStates = { 未处理: '已预约', 出勤: '已试课', 请假: '未到课', 旷课: '未到课' }

export function trialBooking(
  store: Store,
  { id, classhourId, state }: StudentAttendance,
): TrialBooking & { courseId: Id } {
  const { classId, date, startTime, endTime } = store.classHours.get(classhourId)!
  const { name, courseId, mainTeachId } = store.classes.get(classId)!
  return {
    id,
    classhourId,
    courseId,
    name,
    state: bookingStates[state],
    dateTime: `${date} ${startTime}-${endTime}`,
    teachName: store.orgTeachers.get(mainTeachId)?.aliasname ?? '',
  }
}

/** The courses that a student is interested in. Trial lessons that no charge pays for stand under a free one. */
export function trialCourses(store: Store, enrollId: Id): TrialCourse[] {
  const bookings = trialsOf(store, enrollId).map((booking) => trialBooking(store, booking))
  return store.courseIntents.where('enrollId', enrollId).map(({ id, courseId, state }) => {
    const classhourList = bookings.filter((booking) => booking.courseId === courseId)
    const free = { id, name: '免费试课', remainNum: 0, isValid: false, classhourList }
    const name = store.courses.get(courseId)?.name ?? '已删除的课程'
    return { id, name, enrollStatus: state, tryChargeList: classhourList.length ? [free] : [] }
  })
}
