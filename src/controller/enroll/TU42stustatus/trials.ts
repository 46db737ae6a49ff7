/*
 * Lets the user drop a student's interest in a course or cancel a booked trial lesson. Each deed
 * first checks the right and the state, then asks the user, then compares the relevant part of the
 * record with a fresh read, and only then sends the change. The record itself belongs to the
 * StoredStudent that is passed in.
 */
import { go } from '@/app/history'
import { checkAlert } from '@/app/prompts'
import { showClassCards } from '@/component/classes/showClassCards'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { TrialBooking, TrialCourse } from '@/records/followUp'
import type { Id } from '@/records/id'
import type { StudentRecord } from '@/records/student'
import { change } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import type { StoredStudent } from './storedStudent'

/** For one course, or for all. */
const bookingsOf = ({ enrollStatusTrace }: StudentRecord, courseId?: Id) =>
  (enrollStatusTrace.followUpTheRecord.tryCourseList ?? [])
    .filter(({ id }) => courseId === undefined || isSame(id, courseId))
    .flatMap(({ tryChargeList = [] }) => tryChargeList)
    .flatMap(({ classhourList = [] }) => classhourList)

/**
 * Sorted, so that the same bookings in another order don't count as a change.
 */
const idsOf = (bookings: TrialBooking[]) => bookings.map(({ id }) => id).sort()

/** The courses that the student is interested in, and the trial lessons that are booked for them. */
export function useTrials(student: StoredStudent) {
  const { enrollId } = student
  const canChange = ({ enrollStatus }: TrialCourse) => student.isOwn && enrollStatus === '有意向'
  // Cancelling is allowed in more course states than giving up: '无意向' alone rules it out, whereas
  // canChange demands '有意向'.
  const canCancel = ({ enrollStatus }: TrialCourse, { state }: TrialBooking) =>
    student.isOwn && enrollStatus !== '无意向' && state === '已预约'

  async function giveUp(course: TrialCourse) {
    if (!canChange(course) || !(await chooseOption(course.name, ['学员对该课程无意向']))) return
    const question = `${course.name}\n如对该课程再次有意向，可重新预约试课，或直接报名缴费`
    if ((await checkAlert(question, '取消', '确认')) !== '确认') return
    // A booking that was added to or dropped from this course since the record was read stops the
    // deed.
    await student.refuseIfChanged((record) => idsOf(bookingsOf(record, course.id)), '试课预约')
    await change('/newEnroll/updateEnrollStatusOrOriginType', {
      enrollId: '',
      enrollCourseId: course.id,
      leftTag: '',
      enrollStatus: '无意向',
      validStatus: false,
    })
  }

  async function openBooking(course: TrialCourse, booking: TrialBooking) {
    const { id: enrollAuditionId, classhourId } = booking
    if (!canCancel(course, booking) || !(await showClassCards([{ classhourId, buttons: ['取消预约'] }]))) return
    // Looks through the bookings of all courses. One that is gone from the fresh record gives
    // undefined instead of its state, which differs as well.
    await student.refuseIfChanged(
      (record) => bookingsOf(record).find(({ id }) => isSame(id, enrollAuditionId))?.state,
      '预约状态',
    )
    await change('/enrollaudition/cancelthisclasshour', { enrollAuditionId, auditionStatus: '取消预约' })
  }

  return {
    canChange,
    canCancel,
    giveUp,
    openBooking,
    openCharges: () => go('tryCourseChargeList', { enrollId }),
    openCharge: (tryCourseChargeId: Id) => go('tryCourseChargeInfo', { enrollId, tryCourseChargeId }),
  }
}
