/*
 * Serves two lists: the students of an institution with their classes and charges, and the open
 * classes in the institution of a charge, grouped by price standard. Students are filtered by
 * state, name, age and class before rosterRow gathers the details, then sorted and cut to the
 * wanted number. For classes, attendableClass makes the rows, and groups left empty are dropped.
 * Days are compared as text, which relies on dates whose text order is their time order.
 */
import type { AttendableClass, RosterRow } from '@/records/intake'
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import type { Class, Enrollment } from '../../records'
import { classesOn, summaryOf } from '../../rows/chargeOverviews'
import { teachingMode } from '../../rows/transfers'
import { placesIn } from '../../rules/classes/classStudents'
import { lessonsOf } from '../../rules/classes/schedule'
import { paymentsOf, validChargesOf } from '../../rules/fees/chargeStates'
import { ownCharge } from '../../rules/fees/charges'
import { ageOn } from '../../rules/students/birthdays'
import { parentsOf, studyingPlaces } from '../../rules/students/followUp'
import { isFound, isOfAge, studentsFor } from '../../rules/students/studentLists'
import type { Store } from '../../store'

/** A student has joined with the first payment. */
function rosterRow(store: Store, enrollment: Enrollment, today: string): RosterRow {
  const { id: enrollId, stuId, createDate } = enrollment
  const { name, aliasname, sex, birthday, portraitLink } = store.students.get(stuId)!
  // Payments are gathered over all charges of the enrolment, not just those valid today.
  const payments = store.charges.where('enrollId', enrollId).flatMap((charge) => paymentsOf(store, charge))
  // joinDate is the earliest payment date: 2024-05-02 and 2024-03-10 give 2024-03-10, and without
  // payments createDate stands in. The classes of a charge are narrowed to those where the student
  // holds a place today.
  return {
    enrollId,
    stuId,
    name,
    aliasname,
    portraitLink,
    sex: sex === 1,
    age: ageOn(birthday, today),
    phone: parentsOf(store, enrollment)[0]?.phone ?? '',
    joinDate: payments.map(({ date }) => date).sort()[0] ?? createDate,
    studentClasses: studyingPlaces(store, enrollId, today)
      .map(({ classId }) => store.classes.get(classId)!.name)
      .join('|'),
    studentSpendInfoList: validChargesOf(store, enrollId, today).map((charge) => ({
      chargeName: charge.name,
      chargeType: charge.type,
      cardInfo: summaryOf(store, charge, today).join(' '),
      cardClassesInfoList: classesOn(store, charge, today)
        .filter(({ classId }) => studyingPlaces(store, enrollId, today).some((place) => place.classId === classId))
        .map(({ classId, classesName, classTotalTimes }) => ({
          courseType: store.courses.get(store.classes.get(classId)!.courseId)!.courseType,
          className: classesName,
          finishTimes: `消课${classTotalTimes}次`,
        })),
    })),
  }
}

function attendableClass(store: Store, ownClass: Class, today: string): AttendableClass {
  const { id, name, age, startDate, endDate, courseTimes, makeupTimes = [] } = ownClass
  const course = store.courses.get(ownClass.courseId)!
  const lessons = lessonsOf(store, ownClass)
  // Without fullClassNum the limit equals the number of places held today. A lesson counts as over
  // from the next day on, so one held today isn't in classOverNum. A week of 一 and 三 is joined to
  // 周一、周三.
  return {
    classId: id,
    className: name,
    iconLink: course.courseImg,
    teacherName: store.orgTeachers.get(ownClass.mainTeachId)?.aliasname ?? '',
    courseType: teachingMode(course),
    ageMin: age[0],
    ageMax: age[1],
    studentLimit: ownClass.fullClassNum ?? placesIn(store, id, today).length,
    startDate,
    endDate,
    times: lessons.length,
    remediationLimit: makeupTimes.length,
    classOverNum: lessons.filter(({ date }) => date < today).length,
    untimetableCodeList: courseTimes.map(({ week, startTime, endTime }) => ({
      startAndEnd: `${startTime}-${endTime}`,
      weekday: `周${week.join('、周')}`,
    })),
  }
}

/**
 * Compares by Chinese collation, so that names sort by pinyin rather than by code point.
 */
const byPinyin = new Intl.Collator('zh-CN').compare
/**
 * The sort rule comes as a number or as the text itself: 1 to 3 are turned into text, other values
 * are used as they are.
 */
const numberedSorts: Record<string, string> = { 1: '入学时间倒排', 2: '姓名正排', 3: '昵称正排' }

export default {
  /** Those who are in reading or were lost; prospective students stand in no roster. */
  selectstudenthomepage({ orgId, searchName, sortRule, leftTag, minAge, maxAge, classId, num }, context) {
    const { store } = context
    const today = dateToStr(context.now)
    // An empty leftTag asks for both states, a true one for the lost and a false one for those in
    // reading.
    const states = leftTag === '' ? ['在读', '流失'] : [leftTag ? '流失' : '在读']
    // Open ends become 0 and 99: minAge 3 with an empty maxAge gives 3-99. maxAge is compared with
    // the empty string, so that a 0 remains 0.
    const ages = `${minAge || 0}-${maxAge === '' ? 99 : maxAge}`
    const rows = studentsFor(store, context.memberOf(orgId), today)
      .filter(
        (each) => states.includes(each.state) && isFound(store, each, searchName) && isOfAge(store, each, ages, today),
      )
      .filter(({ id }) => !classId || studyingPlaces(store, id, today).some((place) => place.classId === classId))
      .map((each) => rosterRow(store, each, today))
    const order = numberedSorts[sortRule] ?? String(sortRule)
    // The start of the text picks the field and its end the direction; text with neither of these
    // starts sorts by aliasname.
    const field = order.startsWith('入学') ? 'joinDate' : order.startsWith('姓名') ? 'name' : 'aliasname'
    rows.sort((a, b) => byPinyin(a[field], b[field]))
    if (order.endsWith('倒排')) rows.reverse()
    // wholeNum is the length before the cut: 45 matching rows with num 20 give 20 rows and a
    // wholeNum of 45.
    return { studentInfoList: rows.slice(0, num), wholeNum: rows.length }
  },

  /** The open classes that aren't over, by fee standard; that of the course stands first. */
  getenrollclassbyenrollidorcourseId({ chargeId, courseId, name }, context) {
    const { store } = context
    const { orgId } = ownCharge(context, chargeId)
    const today = dateToStr(context.now)
    const standardOf = (id: number) => store.courses.get(id)?.spendId
    // A class that ends today is still offered, and an empty name matches every class.
    const classes = store.classes
      .where('orgId', orgId)
      .filter((each) => each.isOpen && each.endDate >= today && each.name.includes(name))
    // Gives 1 for the standard of the asked course and 0 for the others, so the sort below moves
    // it to the front; that sort is stable and leaves the rest in their order.
    const isOwn = ({ id }: { id: number }) => Number(id === standardOf(courseId))
    const groups = [...store.priceStandards.where('orgId', orgId)]
      .sort((a, b) => isOwn(b) - isOwn(a))
      .map((standard) => ({
        priceStandardName: standard.name,
        classInfoList: classes
          .filter((each) => standardOf(each.courseId) === standard.id)
          .map((each) => attendableClass(store, each, today)),
      }))
    return { enrollClassInfoList: groups.filter(({ classInfoList }) => classInfoList.length) }
  },
} satisfies Actions<'enroll'>
