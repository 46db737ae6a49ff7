/*
 * Describes a member of the staff at three depths: a row for a list, a detail with classes and
 * rights, and a full profile with figures and works. Two records feed them: the member, who
 * belongs to an institution, and the person behind the member, found by teacherId. A common card
 * supplies names, sex and portrait, and classesOf divides the classes into current and ended for
 * the given time.
 */
import type { OrgTeacherRow, ProfileClass, TaughtClass, TeacherDetail, TeacherProfile } from '@/records/orgTeacher'
import { dateToStr } from '@/service/values/days'
import type { Class, Experience, OrgTeacher } from '../records'
import { placesIn } from '../rules/classes/classStudents'
import { grantOf, roleNames } from '../rules/staff/grants'
import { classesOf, teachTypeIn } from '../rules/staff/handover'
import { mediaItemsOf } from '../rules/teaching/teaching'
import { addressText } from '../rules/values/addresses'
import type { Store } from '../store'
import { classRow, slotLines } from './classes'

/**
 * For callers that can't do without the person; teacherCard makes its own lookup because it allows
 * for none.
 */
export const personOf = (store: Store, { teacherId }: OrgTeacher) => store.teachers.get(teacherId)!

/**
 * Names and phone are the member's, while sex and portrait are the person's. Without a person the
 * sex is false and the portrait empty.
 */
function teacherCard(store: Store, member: OrgTeacher) {
  const { id: orgTeacherId, teacherId, name, aliasname, phone: teaPhone } = member
  const person = store.teachers.get(teacherId)
  return {
    orgTeacherId,
    teacherId,
    name,
    aliasname,
    teaPhone,
    sex: person?.sex === 1,
    portraitLink: person?.portraitLink ?? '',
  }
}

/**
 * Returning an empty list from flatMap drops a class, so mainTeacher holds the names of current
 * classes that this member leads, not of those where he has another part.
 */
export const teacherRow = (store: Store, member: OrgTeacher, now: Date): OrgTeacherRow => ({
  ...teacherCard(store, member),
  roleName: roleNames(member),
  mainTeacher: classesOf(store, member, now).current.flatMap(({ name, mainTeachId }) =>
    mainTeachId === member.id ? name : [],
  ),
  ostensibleTag: !!store.teachers.get(member.teacherId)?.isPublic,
})

/**
 * Throws if the person is missing, since birthday and address are read straight from the record.
 */
export function teacherDetail(store: Store, member: OrgTeacher, now: Date): TeacherDetail {
  const { birthday, addressId } = personOf(store, member)
  const { current, ended } = classesOf(store, member, now)
  // Used for current and ended classes alike; teachType depends on the member as well as on the
  // class.
  const taught = (each: Class): TaughtClass => ({
    classId: each.id,
    className: each.name,
    classTime: slotLines(each),
    teachType: teachTypeIn(each, member),
  })
  return {
    ...teacherCard(store, member),
    birthday,
    addressInfo: addressText(store.addresses.get(addressId)),
    employDate: member.employmentDate,
    dismissTag: member.isDismissed,
    grant: grantOf(member),
    teachClassInfoList: current.map(taught),
    finishedClassInfoList: ended.map(taught),
  }
}

/**
 * Reuses the figures of classRow under other names. A 一对一 course becomes 1 and every other type 2.
 */
function profileClass(store: Store, ownClass: Class, today: string): ProfileClass {
  const { id, name, imgUrl, courseType, courseTime, courseNum, stuNum } = classRow(store, ownClass, today)
  return {
    classId: id,
    className: name,
    classPicLink: imgUrl,
    courseType: courseType === '一对一' ? 1 : 2,
    startAndEndDate: courseTime,
    times: courseNum,
    stuNum,
  }
}

/**
 * Needs the person's record. The given time serves both to divide the classes and, as a day, to
 * find the places in them.
 */
export function teacherProfile(store: Store, member: OrgTeacher, now: Date): TeacherProfile {
  const { name, aliasname, sex, portraitLink } = teacherCard(store, member)
  const person = personOf(store, member)
  const today = dateToStr(now)
  const { current, ended } = classesOf(store, member, now)
  // May hold an enrolment several times, once for each class it has a place in. The Set below
  // removes the repeats: enrolments 4 and 5 in one class and 5 in another give a studentQtyAuto of
  // 2.
  const students = [...current, ...ended].flatMap(({ id }) =>
    placesIn(store, id, today).map(({ enrollId }) => enrollId),
  )
  // Drafts stay out of both the remark count and the pictures. The latest saved work comes first
  // because newStudentWorkList is cut to its first three entries, taken after media without an
  // originUrl and disabled ones are dropped.
  const works = store.works
    .filter(({ orgTeacherId, isDraft }) => orgTeacherId === member.id && !isDraft)
    .sort((a, b) => b.savedAt - a.savedAt)
  // The calls below ask for type 1 as education, 2 as work and 3 as training. A person without
  // experiences gives three empty lists.
  const experiences = (wanted: Experience['type']) =>
    (person.experiences ?? [])
      .filter(({ type }) => type === wanted)
      .map(({ startTime, endTime, orgName, position, detailInfo }) => ({
        startAndEndDate: `${dateToStr(startTime)}-${dateToStr(endTime)}`,
        orgName,
        position,
        deteilInfo: detailInfo,
      }))
  // workAddress prefers the person's own teaching address and falls back to that of the
  // institution, which must then exist. remarkQty counts works with text, so one made of media
  // alone isn't included.
  return {
    ...{ orgteacherId: member.id, name, aliasname, sex, portraitLink, phone: member.phone },
    birthday: person.birthday,
    employmentDate: member.employmentDate,
    addressId: person.addressId,
    addressInfo: addressText(store.addresses.get(person.addressId)),
    briefIntro: person.signature,
    backgroundLink: person.backgroundLink,
    trait: person.trait,
    ostensibleTag: !!person.isPublic,
    detailInfo: person.selfIntroduction,
    goodStudentExample: person.goodStudentExample,
    roleNameList: roleNames(member),
    certificationTag: !!person.isCertified,
    classesNum: current.length + ended.length,
    studentQtyAuto: new Set(students).size,
    remarkQty: works.filter(({ text }) => text).length,
    photoNum: person.album?.length ?? 0,
    workAddress: addressText(store.addresses.get(person.teachingAddressId ?? store.orgs.get(member.orgId)!.addressId)),
    unfinishClassList: current.map((each) => profileClass(store, each, today)),
    finishClassList: ended.map((each) => profileClass(store, each, today)),
    educationExpList: experiences(1),
    workExpList: experiences(2),
    trainingExpList: experiences(3),
    newStudentWorkList: mediaItemsOf(
      store,
      works.flatMap(({ medias }) => medias),
    )
      .flatMap((media) => ('originUrl' in media && !media.isDisabled ? media.originUrl : []))
      .slice(0, 3),
  }
}
