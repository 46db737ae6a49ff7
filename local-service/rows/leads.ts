/*
 * Builds the rows for recruitment: potential students, those who were lost, and newly registered
 * ones. Each starts from the general student rows and then renames, drops or adds fields to fit
 * its own list. Trial bookings are worked out once in a shared helper and phrased differently by
 * the lists that show them.
 */
import type { NewStuRecord, PotentialRow, RunOffRow } from '@/records/leads'
import { momentText } from '@/service/values/days'
import type { Enrollment, Id } from '../records'
import { trialsOf } from '../rules/recruitment/leads'
import { hasPaid, runOffTagOf } from '../rules/students/followUp'
import type { Store } from '../store'
import { inReadRow, studentRow } from './students'
import { trialBooking } from './trials'

const bookingsOf = (store: Store, enrollId: Id) => trialsOf(store, enrollId).map((row) => trialBooking(store, row))

export function potentialRow(store: Store, enrollment: Enrollment, today: string): PotentialRow {
  // The fields named here are taken out so that the spread below does not carry them: active comes
  // back as isActivate, while the other two are left out of the row.
  const { active, inReadClassInfo, hasChargePrice, ...row } = inReadRow(store, enrollment, today)
  const newEnrollAppointClassInfo = bookingsOf(store, enrollment.id).map(({ name, state, dateTime }) => ({
    appointClassInfo: name,
    state,
    appointTime: dateTime,
  }))
  return { ...row, isActivate: active, newEnrollAppointClassInfo }
}

/**
 * An enrollment without a run-off record falls back to its creation date, so the result is a
 * timestamp in either case and can be compared or formatted.
 */
export const lostAt = ({ runOff, createDate }: Enrollment) => runOff?.at ?? new Date(createDate).getTime()

export function runOffRow(store: Store, enrollment: Enrollment, today: string): RunOffRow {
  // The class info returns under the name runOffClassInfo, while the follow-up teacher's alias is
  // dropped from this row.
  const { inReadClassInfo, followTeachAliasname, ...row } = inReadRow(store, enrollment, today)
  const at = lostAt(enrollment)
  const runOffTag = runOffTagOf(store, enrollment)
  return { ...row, runOffClassInfo: inReadClassInfo, datetime: momentText(at), runOffTag }
}

/**
 * Having paid is what decides the status; no separate flag is kept on the enrollment.
 */
export const newStuStatusOf = (store: Store, enrollment: Enrollment) =>
  hasPaid(store, enrollment) ? '已报名' : '未报名'

export function newStuRecord(store: Store, enrollment: Enrollment, today: string): NewStuRecord {
  const { enrollId, stuName, stuSex, age, portraitLink, teacherName, userPhone } = studentRow(store, enrollment, today)
  // Goes from the referring enrollment to its student. Either step may find nothing, which leaves
  // the value undefined instead of throwing.
  const referring = store.students.get(store.enrollments.get(enrollment.referrerId)?.stuId)
  // A referrer written on the enrollment itself wins over the name of the linked student. Each
  // trial becomes one line of class, teacher and state, parted by spaces.
  return {
    enrollId,
    stuName,
    age,
    stu_portrait_link: portraitLink,
    sex: stuSex ? '男' : '女',
    tel: userPhone,
    dateTime: enrollment.createTime ?? '',
    referrer: enrollment.referrer ?? referring?.name,
    promotionTeachName: store.orgTeachers.get(enrollment.promotionTeacherId)?.aliasname,
    enrollTeachName: teacherName,
    trialClassInfo: bookingsOf(store, enrollment.id).map(
      ({ name, state, teachName }) => `${name} ${teachName} ${state}`,
    ),
    newStuStatus: newStuStatusOf(store, enrollment),
  }
}
