/*
 * Enters a new student together with exactly one recruitment status: interest, an ordered trial, a
 * trial class or a deal. Reading comes first: readTrial or readDeal works through what was sent
 * and hands back a function that still needs the enrolment's id. Then the student is registered,
 * that function runs with the new id, and the status is entered last.
 */
import type { ReceivedOf } from '#contracts/index'
import { dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Course, Id } from '../../records'
import { readOlderClass } from '../../rules/classes/olderForms'
import { enterClass, sell } from '../../rules/fees/charges'
import { readPlainSale } from '../../rules/fees/plainCharges'
import { deskOf } from '../../rules/finance/cashFlow'
import { classesOfCourse, courseIn, enterStatus, readTrial } from '../../rules/recruitment/intents'
import { ageOn } from '../../rules/students/birthdays'
import { registerStudent } from '../../rules/students/students'

/**
 * Does the checks of a deal up front and leaves selling and class entry to the returned function,
 * since the enrolment's id exists only after registration.
 */
function readDeal(
  context: Context,
  course: Course,
  { dealDoneData, spendData, classData }: ReceivedOf<'/enroll/entryStu'>,
) {
  const desk = deskOf(context, course.orgId)
  if (!spendData) throw new Refused('请选择费用')
  if (spendData.payEnrollFmId) throw new Refused('缴费人不是该学员的家长')
  const saleTo = readPlainSale(desk, course, spendData)
  const classIds = classesOfCourse(desk.store, course, dealDoneData?.classIdList)
  if (classData && classData.courseId !== course.id) throw new Refused('所选班级不属于该课程')
  const createClass = classData && readOlderClass(context, classData)
  return (enrollId: Id) => {
    const charge = sell(desk, saleTo(enrollId))
    // A class made along with the deal takes the place of the chosen classIds; the student then
    // enters that class alone.
    for (const classId of createClass ? [createClass().id] : classIds) enterClass(desk, classId, charge)
  }
}

export default {
  /** All is stored, or nothing. */
  entryStu(sent, context) {
    const { store, now } = context
    const { orgId, enrollTeacherId, userName, userPhone, addressId, relationship } = sent.baseData.patriarchInfo
    const { name, aliseName: aliasName, sex, stuBirthday, headIco } = sent.baseData.studentInfo
    context.staffOf(orgId)
    const { interestedData, haveOrderData, haveTryClassData, dealDoneData } = sent
    // Destructuring counts the entries: none leaves entry undefined, and two leave one in others,
    // so both cases are refused.
    const [entry, ...others] = [interestedData, haveOrderData, haveTryClassData, dealDoneData].filter((each) => !!each)
    if (!entry || others.length) throw new Refused('请选择招生状态')
    const course = courseIn(store, orgId, entry.courseId)
    const trial = haveOrderData ?? haveTryClassData
    // With interestedData alone, complete stays undefined and its call further down is skipped.
    const complete = trial ? readTrial(context, course, trial) : dealDoneData && readDeal(context, course, sent)

    const mustFillIn = { name, relationship, sex, userPhone, age: ageOn(stuBirthday, dateToStr(now)) }
    const chooseFillIn = { userName, aliasName, stuBirthday, headIco, addressId }
    const { id } = registerStudent(store, { orgId, enrollTeacherId, mustFillIn, chooseFillIn }, now)
    complete?.(id)
    enterStatus(context, id, course, entry)
    return true
  },
} satisfies Actions<'enroll'>
