/*
 * Prepares the choices that an enrolment offers: the student, the classes and the price packs.
 * Most values are turned into finished text, so lists become joined strings and a few wordings of
 * a pack are shortened. timeLinesOf gives one entry per weekly slot, or a single period when there
 * are none, and its caller picks the separator.
 */
import type { OfferedPack } from '@/records/chargeInfo'
import type { ClassChoice, WizardStudent } from '@/records/enrolment'
import type { Class, Enrollment, PricePack } from '../records'
import { ageOn } from '../rules/students/birthdays'
import { enrollStateOf, sexText } from '../rules/students/students'
import type { Store } from '../store'

/**
 * isSpend asks whether any charge is stored for the enrolment, whatever its state.
 */
export function wizardStudent(store: Store, enrollment: Enrollment, today: string): WizardStudent {
  const { name, aliasname, birthday, sex, portraitLink } = store.students.get(enrollment.stuId)!
  // The first stored parent stands for the family; without one, phone and role are empty.
  const [parent] = store.parents.where('enrollId', enrollment.id)
  return {
    enrollId: enrollment.id,
    stuName: `${name} | ${aliasname}`,
    tel: parent?.phone ?? '',
    fmRole: parent?.role ?? '',
    age: ageOn(birthday, today),
    sex: sexText(sex),
    portraitLink,
    isSpend: store.charges.where('enrollId', enrollment.id).length > 0,
    state: enrollStateOf(enrollment),
  }
}

/** A line for each weekly slot; the period, for a class on single dates. */
export const timeLinesOf = ({ courseTimes, startDate, endDate }: Class) =>
  courseTimes.length
    ? courseTimes.map(({ week, startTime, endTime }) => `周${week.join('、周')} ${startTime}-${endTime}`)
    : [`${startDate}-${endDate}`]

/**
 * Ages 3 and 5 become 3-5岁. Teachers that aren't found are left out by flatMap, so no stray
 * separator appears, but the course must exist.
 */
export const classChoice = (store: Store, ownClass: Class): ClassChoice => ({
  classId: ownClass.id,
  className: ownClass.name,
  classLogo: store.courses.get(ownClass.courseId)!.courseImg,
  classAge: `${ownClass.age.join('-')}岁`,
  classTeacher: [ownClass.mainTeachId, ownClass.pkTeachId]
    .flatMap((id) => store.orgTeachers.get(id)?.name ?? [])
    .join('、'),
  classTime: timeLinesOf(ownClass).join(' | '),
})

/**
 * Both 3月 and 3个月 come out as 3个月, and 无期限 as empty text. For leaves, 不限次数 becomes 不限 and 不可请假
 * becomes 0; other texts pass unchanged.
 */
export const offeredPack = (pack: PricePack): OfferedPack => ({
  name: pack.name,
  buyNum: pack.buyNum,
  classHour: pack.buyNum,
  giveNum: pack.giveNum,
  originalPrice: pack.originalPrice,
  price: pack.price,
  validTime: pack.validTime.replace('无期限', '').replace(/个?月/, '个月'),
  leaveNum: pack.leaveNum.replace('不限次数', '不限').replace('不可请假', '0'),
  stuPayLimit: pack.stuPayLimit,
  isInclude: pack.hasMaterialCost,
})
