/*
 * Lists the classes of an organisation, helps to fill in a new class and creates it. The helping
 * actions store no class: planned fits the sent dates, times and number of lessons to one another,
 * and its result is returned or compared with make-up times. Creating has two steps, reading the
 * request and then storing, so that a venue can be looked up in between.
 */
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../../context'
import { classRow, classRows } from '../../rows/classes'
import { hasSameName, overlaps, roomClash } from '../../rules/classes/clashes'
import { courseOf } from '../../rules/classes/courses'
import { planned, readNewClass } from '../../rules/classes/newClasses'
import { readOlderClass } from '../../rules/classes/olderForms'
import { planOf } from '../../rules/classes/schedule'
import { followsClass } from '../../rules/feed/feed'
import { sending } from '../../rules/values/sentLists'

export default {
  getClassList({ orgId }, context) {
    const rows = classRows(context.store, context.memberOf(orgId), dateToStr(context.now))
    // The rows are passed on under the name 'classes', the same name by which hasCourseAndClass
    // asks whether they are news; the two must stay alike.
    return { classList: sending(context, 'classes', rows) }
  },

  getHpSearchClassList({ orgId }, { store, memberOf, now }) {
    const member = memberOf(orgId)
    const classes = store.classes.where('orgId', orgId).filter((each) => followsClass(member, each))
    return { classList: classes.map((each) => classRow(store, each, dateToStr(now))) }
  },

  checkClassName({ orgId, className, startDate, endDate }, { store, memberOf }) {
    const { orgId: own } = memberOf(orgId)
    return { hasSameName: hasSameName(store, { orgId: own, name: className, startDate, endDate }) }
  },

  /** Fits the schedule of a class that is being created to its changed value. */
  classCreateLink({ updatePro, courseId, ...sent }, context) {
    // The course isn't used for the plan; the call only makes sure that the caller can work with
    // it.
    courseOf(context, courseId)
    return planOf(planned(sent, updatePro, context.now))
  },

  /** Tells of each make-up time whether it lies on a lesson. */
  checkMakeupTimes({ makeupTimes, ...sent }, { user: _signedIn, now }) {
    const { hours } = planned(sent, 'courseTotalNum', now)
    // The answers keep the order of the make-up times sent, so the caller matches them by
    // position.
    return { checkResult: makeupTimes.map((time) => hours.some((lesson) => overlaps(lesson, time))) }
  },

  /** Creates a class with its class hours and students; with `checkClassroom` it only looks who else has the venue. */
  createClass(sent, context) {
    const { store } = context
    const today = dateToStr(context.now)
    // A request with timetableList has the older form. Its reader returns a function that creates
    // the class, which is called at once, so checkClassroom has no say here.
    if ('timetableList' in sent) return classRow(store, readOlderClass(context, sent)(), today)
    const { orgId, name, age, courseId, roomId, mainTeachId, classType, courseMinusNum } = sent
    // The form sends null for what is left empty; here it becomes undefined, or an empty list for
    // bxTeachId.
    const fields = {
      orgId,
      name,
      age,
      courseId,
      roomId,
      mainTeachId,
      classType,
      courseMinusNum,
      pkTeachId: sent.pkTeachId ?? undefined,
      bxTeachId: sent.bxTeachId ?? [],
      makeupTimes: sent.makeupTimes ?? undefined,
    }
    const { timetable, create } = readNewClass(context, fields, sent, sent.stuIds)
    // Reading has refused bad input by now but stored nothing. That happens in create, which a
    // mere look at the venue doesn't call.
    return sent.checkClassroom ? { checkResult: roomClash(store, timetable, today) } : classRow(store, create(), today)
  },
} satisfies Actions<'jiaowu'>
