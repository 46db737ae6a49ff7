/*
 * Records a step in recruiting a student for a course: a plain status, a trial or a closed deal.
 * Each method finds the course through courseOfIntent and enters the status last, so that a
 * refusal on the way leaves the status as it was.
 */
import type { Actions } from '../context'
import { enterClass, usableCharge } from '../rules/fees/charges'
import { deskOf } from '../rules/finance/cashFlow'
import { classesOfCourse, courseOfIntent, enterStatus, readTrial } from '../rules/recruitment/intents'

export default {
  enteringenrollcoursetraceone(sent, context) {
    enterStatus(context, sent.enrollId, courseOfIntent(context, sent), sent)
    return { result: true }
  },

  enteringenrollcoursetracetrycharge(sent, context) {
    const course = courseOfIntent(context, sent)
    // readTrial returns a function that takes the enrolment's id; it can be called at once, as the
    // enrolment exists already.
    readTrial(context, course, sent)(sent.enrollId)
    enterStatus(context, sent.enrollId, course, sent)
    return { result: true }
  },

  createenrollcoursetracetradesuccess(sent, context) {
    const course = courseOfIntent(context, sent)
    const desk = deskOf(context, course.orgId)
    const charge = usableCharge(desk, sent.enrollId, sent.chargeId)
    for (const classId of classesOfCourse(desk.store, course, sent.classIdList)) enterClass(desk, classId, charge)
    enterStatus(context, sent.enrollId, course, sent)
    return { result: true }
  },
} satisfies Actions<'enrollcoursetrace'>
