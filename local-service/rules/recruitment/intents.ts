/** Course intents. What is read here is checked at once, and stored by the function that comes back. */

import { dateToStr } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { Course, CourseIntent, Id } from '../../records'
import type { Store } from '../../store'
import { entryIn } from '../classes/transfers'
import { marked } from '../fees/ledger'
import { editableStudent } from '../students/followUp'
import { requireDue } from '../teaching/attendance'
import { trialLessonsOf } from './leads'
import { bookTrials, checkBooking, ownHours } from './trialBookings'
import { amendTrialCharge, priceOf, sellTrialCharge, trialDesk } from './trialCharges'

export function courseIn(store: Store, orgId: Id, courseId: Id): Course {
  const course = store.courses.get(courseId)
  if (course?.orgId !== orgId) throw new Refused('该课程已被删除')
  return course
}

/**
 * setIntent builds on the row found here, which keeps one intent for each student and course.
 */
export const intentFor = (store: Store, enrollId: Id, courseId: Id) =>
  store.courseIntents.where('enrollId', enrollId).find((each) => each.courseId === courseId)

/** The student is interested in the course, or has a trial lesson of it. */
export const hasPartIn = (store: Store, enrollId: Id, courseId: Id) =>
  intentFor(store, enrollId, courseId)?.state === '有意向' ||
  trialLessonsOf(store, enrollId).some(({ ownClass }) => ownClass.courseId === courseId)

/**
 * The order of the spreads matters. The stored intent comes first, so its id and its trial
 * survive; given comes last and can override the state "有意向".
 */
export const setIntent = (store: Store, enrollId: Id, courseId: Id, given: Partial<CourseIntent> = {}) =>
  store.courseIntents.add({ ...intentFor(store, enrollId, courseId), enrollId, courseId, state: '有意向', ...given })

/** The course of an intent that the caller may work on. */
export function courseOfIntent(context: Context, sent: { enrollId: Id; courseId: Id; enrollCourseId: Id }): Course {
  const { enrollment } = editableStudent(context, sent.enrollId)
  const intent = intentFor(context.store, sent.enrollId, sent.courseId)
  // The id sent must be that of the intent stored for this student and course. If there is none,
  // undefined fails the comparison as well.
  if (intent?.id !== sent.enrollCourseId) throw new Refused('该意向课程不存在')
  return courseIn(context.store, enrollment.orgId, sent.courseId)
}

interface StatusEntry {
  enrollStatus: string
  stateInstruction: string
  stateImgs: string[]
}

/** Gives the intent its status, and writes that into the student's history. */
export function enterStatus(context: Context, enrollId: Id, course: Course, entry: StatusEntry): void {
  const { store, now } = context
  const { enrollStatus, stateInstruction, stateImgs } = entry
  // These two statuses end the interest. Any other sets "有意向", and so revives an intent that was
  // given up.
  const isGivenUp = enrollStatus === '无意向' || enrollStatus === '交易重复'
  setIntent(store, enrollId, course.id, { state: isGivenUp ? '无意向' : '有意向' })
  // "brp" separates the lines, and empty ones are dropped: "onebrpbrptwo" puts two lines below the
  // course's name and status.
  const lines = [`${course.name} ${enrollStatus}`, ...stateInstruction.split('brp').filter(Boolean)]
  store.followUps.add({
    enrollId,
    type: '学员跟进',
    orgTeacherId: context.memberOf(course.orgId).id,
    madeAt: now.getTime(),
    lines: [`跟进内容：${lines.join('\n')}`],
    medias: stateImgs.map((url) => {
      // Puts "origin/" before the last part of the path: "/a/b.jpg" becomes "/a/origin/b.jpg".
      return { mediaId: store.newId(), mediaType: 1, url, originUrl: url.replace(/[^/]*$/, 'origin/$&') }
    }),
  })
}

/**
 * A trial may be entered without a class hour; then it has just a date and a teacher. The payment
 * is in cents.
 */
interface SentTrial {
  enrollStatus: '已预约' | '已试课'
  classhourId?: Id
  teachingTeacherId: Id
  trailClassDate: string
  payment?: number
  payer?: string
}

/**
 * A trial in a class hour is a booking like any other, and attended once it is taken. Its fee is a trial charge, which
 * is corrected when the same trial is entered again.
 */
export function readTrial(context: Context, course: Course, sent: SentTrial): (enrollId: Id) => void {
  const { store, now } = context
  const { classhourId, teachingTeacherId, trailClassDate: date, payment: cents = 0, payer } = sent
  const { orgId, id: courseId, spendId: standardId } = course
  const desk = trialDesk(context, orgId)
  const isTaken = sent.enrollStatus === '已试课'
  // The id sent may be the member's or the teacher's own. Either way the match must be in this
  // institution, and the member's id is what gets stored.
  const teacher = store.orgTeachers
    .where('orgId', orgId)
    .find(({ id, teacherId }) => [id, teacherId].includes(teachingTeacherId))
  if (!teacher) throw new Refused('教学老师不是本机构的老师')
  // ownHours refuses an hour that it can't give back, so the first element is there.
  const hour = classhourId ? ownHours(context, orgId, [classhourId])[0] : undefined
  if (hour && store.classes.get(hour.classId)!.courseId !== courseId) throw new Refused('所选课时不属于该课程')
  // Required only of a trial that was taken; a booked one may still lie ahead.
  if (hour && isTaken) requireDue(hour, '出勤', now)
  // Without a class hour there is no class to take the number from, and the trial counts as one
  // hour.
  const hours = hour ? priceOf(store, hour).hours : 1

  function takeFee(enrollId: Id) {
    const former = intentFor(store, enrollId, courseId)?.trial
    // The same date means the same trial, so its charge is found again. Another date leads to a
    // charge of its own.
    const charge = former?.date === date ? store.trialCharges.get(former.trialChargeId) : undefined
    const money = { cents, date: dateToStr(now), payType: '其他', handmanId: desk.operatorId }
    if (charge && !charge.isCancelled) {
      // Entering a booking again leaves the money alone. Once the trial is taken, the charge keeps
      // its date and way of payment, so that the fee and the salesman are all that can change.
      if (isTaken) amendTrialCharge(desk, charge, {}, { ...money, date: charge.date, payType: charge.payType })
      return charge.id
    }
    // The share has no limit and the end date is empty, so only the total of hours bounds this
    // charge and it doesn't expire.
    const terms = { name: '单次试课', isSingle: true, hours, shares: [{ standardId }], endDate: '', remarks: '' }
    return cents ? sellTrialCharge(desk, { ...terms, orgId, enrollId }, money).id : undefined
  }

  return (enrollId) => {
    // checkBooking refuses a student who is in the hour already, so an existing trial booking has
    // to bypass it. An entry with another label doesn't, and is refused there.
    const isBooked = hour && entryIn(store, hour, enrollId)?.label === '预约试课'
    if (hour && !isBooked) checkBooking(store, enrollId, [hour])
    // Comes after checkBooking, so that a refused booking takes no fee.
    const trialChargeId = takeFee(enrollId)
    if (hour) {
      if (!isBooked) bookTrials(desk, enrollId, [hour])
      const booking = entryIn(store, hour, enrollId)!
      // A trial already on the booking wins, so a lesson that another charge pays for stays with
      // that charge.
      const trial = booking.trial ?? (trialChargeId ? { chargeId: trialChargeId, standardId, hours } : undefined)
      store.studentAttendance.add({ ...(isTaken ? marked(store, booking, '出勤', desk.operatorId!) : booking), trial })
    }
    // Written last, over the intent that bookTrials has noted. The trialChargeId kept here is what
    // takeFee looks up when the trial is entered again.
    setIntent(store, enrollId, courseId, {
      trial: { classhourId, orgTeacherId: teacher.id, date, payer, trialChargeId },
    })
  }
}

/**
 * One class of another course refuses the whole list; an empty list passes.
 */
export function classesOfCourse(store: Store, { id }: Course, classIds: Id[] = []): Id[] {
  if (classIds.some((classId) => store.classes.get(classId)?.courseId !== id)) throw new Refused('所选班级不属于该课程')
  return classIds
}
