import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { Course, Enrollment } from '../../records'
import { chargeChoice } from '../../rows/charges'
import { isPlaceOn, placesIn } from '../../rules/classes/classStudents'
import { unitPriceOf } from '../../rules/classes/courses'
import { chargesFor } from '../../rules/fees/chargeStates'
import { ageOn } from '../../rules/students/birthdays'
import { byLetter } from '../../rules/values/letters'
import type { Store } from '../../store'

const byName = new Intl.Collator('zh-CN')

function studentRow(store: Store, { id, stuId }: Enrollment, today: string) {
  const { name, aliasname, birthday, portraitLink } = store.students.get(stuId)!
  const places = store.classStudents.where('enrollId', id).filter((place) => isPlaceOn(place, today))
  return {
    stuId,
    enrollId: id,
    stuName: name,
    stuAliasname: aliasname,
    stuAge: ageOn(birthday, today),
    phone: store.parents.where('enrollId', id)[0]?.phone ?? '',
    portraitLink,
    classNames: places.map(({ classId }) => store.classes.get(classId)!.name),
  }
}

/** Has shown interest in the course, or has paid for it. */
const wants = (store: Store, { id, state }: Enrollment, courseId: number) =>
  state !== '流失' &&
  (store.courseIntents.where('enrollId', id).some((each) => each.courseId === courseId && each.state === '有意向') ||
    store.charges.where('enrollId', id).some((each) => each.courseId === courseId && !each.closedAs))

/** The charges of one who doesn't want the course that can pay for it, at its own unit price or at another. */
function otherCharges(store: Store, enrollment: Enrollment, course: Course, isPriceOther: boolean, today: string) {
  if (wants(store, enrollment, course.id)) return []
  return chargesFor(store, enrollment.id, course.id, today)
    .filter(({ unitPrice }) => (unitPrice !== unitPriceOf(store, course)) === isPriceOther)
    .map((charge) => ({ ...chargeChoice(store, charge, course, today), id: charge.id }))
}

export default {
  /**
   * The students in reading, those who want a course, or those who can pay for it otherwise, by their initial letters;
   * those of the class are marked.
   */
  getStudentList({ orgId, classId, courseId, type }, { store, staffOf, now }) {
    const { orgId: own } = staffOf(orgId)
    const today = dateToStr(now)
    const places = classId === null ? [] : placesIn(store, classId, today)
    const present = new Set(places.map(({ enrollId }) => enrollId))
    const course = store.courses.get(courseId ?? undefined)
    const chargesOf = (enrollment: Enrollment) => {
      if (type !== 2 && type !== 3) return {}
      return { spendList: course?.orgId === own ? otherCharges(store, enrollment, course, type === 3, today) : [] }
    }
    const rows = store.enrollments
      .where('orgId', own)
      .filter((each) => (type === 1 && courseId ? wants(store, each, courseId) : each.state === '在读'))
      .map((enrollment) => ({
        ...studentRow(store, enrollment, today),
        hasChecked: present.has(enrollment.id),
        ...chargesOf(enrollment),
      }))
      .filter(({ spendList }) => spendList?.length !== 0)
      .sort((a, b) => byName.compare(a.stuName, b.stuName))
    const groups = byLetter(rows, ({ stuName }) => stuName)
    return { stus: groups.map(([tag, selectedStudent]) => ({ tag, selectedStudent })) }
  },

  /** A student's charges that can pay for a course; without any, the list is left out. */
  getStuCharge({ orgId, courseId, enrollId }, { store, staffOf, now }) {
    const { orgId: own } = staffOf(orgId)
    const course = store.courses.get(courseId)
    if (course?.orgId !== own) throw new Refused('该课程已被删除')
    const today = dateToStr(now)
    const charges = chargesFor(store, enrollId, courseId, today).filter((charge) => charge.orgId === own)
    if (!charges.length) return {}
    return { getStuChargeList: charges.map((charge) => chargeChoice(store, charge, course, today)) }
  },
} satisfies Actions<'enroll'>
