/*
 * Builds the rows and details that describe an enrolled student, from the student, the parents,
 * the follow-ups, the classes and the charges. The row for a student in class extends the basic
 * one, so a change to studentRow shows in both. Where a single parent is wanted, the first that
 * parentsOf gives is taken.
 */
import type { InReadRow, StudentRow } from '@/records/student'
import type { Enrollment } from '../records'
import { statesOf } from '../rules/fees/chargeStates'
import { ageOn } from '../rules/students/birthdays'
import { followUpsOf, parentsOf, studyingPlaces } from '../rules/students/followUp'
import { addressText } from '../rules/values/addresses'
import type { Store } from '../store'
import { followUpTime } from './followUps'

/**
 * The student must exist, whereas a missing teacher or parent becomes empty text.
 */
export function studentRow(store: Store, enrollment: Enrollment, today: string): StudentRow {
  const { name, sex, birthday, portraitLink } = store.students.get(enrollment.stuId)!
  return {
    enrollId: enrollment.id,
    stuName: name,
    stuSex: sex === 1,
    age: ageOn(birthday, today),
    portraitLink,
    teacherName: store.orgTeachers.get(enrollment.followTeacherId)?.aliasname ?? '',
    userPhone: parentsOf(store, enrollment)[0]?.phone ?? '',
  }
}

/** What a student's record says of the child. */
export function childInfo(store: Store, { stuId, remark = '' }: Enrollment, today: string) {
  // Age is worked out for the given day, not stored, so the caller decides what today is. A
  // missing remark has become empty text through the default in the parameters.
  const { name, aliasname, portraitLink, sex, birthday, addressId } = store.students.get(stuId)!
  return {
    stuName: name,
    aliasName: aliasname,
    stuPortraitLink: portraitLink,
    stuSex: sex === 1,
    stuAge: ageOn(birthday, today),
    stuBirthday: birthday,
    address: addressText(store.addresses.get(addressId)),
    remark,
  }
}

/**
 * Keeps the order of parentsOf, whose first entry supplies the phone in studentRow. The default
 * replaces an undefined portrait but not a null one.
 */
export const familyOf = (store: Store, enrollment: Enrollment) =>
  parentsOf(store, enrollment).map(({ name, role, phone, portraitLink = '' }) => ({
    name,
    relationship: role,
    phone,
    portraitLink,
  }))

/**
 * Needs an enrolment with at least one follow-up, because the teacher's id is read from the first.
 * Of the states of a charge just the first is shown, so their order in statesOf matters here.
 */
export function inReadRow(store: Store, enrollment: Enrollment, today: string): InReadRow {
  // Takes the head of the list without sorting it, so followUpsOf must put the wanted one first.
  const [latest] = followUpsOf(store, enrollment)
  return {
    ...studentRow(store, enrollment, today),
    active: parentsOf(store, enrollment)[0]?.isActive ?? false,
    inReadClassInfo: studyingPlaces(store, enrollment.id, today).map(({ classId }) => store.classes.get(classId)!.name),
    hasChargePrice: statesOf(store, enrollment.id, today).map(({ charge, states }) => ({
      chargeName: charge.name,
      state: states[0],
    })),
    datetime: followUpTime(latest),
    followTeachAliasname: store.orgTeachers.get(latest.orgTeacherId)?.aliasname ?? '',
  }
}
