/*
 * Lists, plans, creates and changes classes for forms whose fields differ from the stored records.
 * Input first goes through readers such as readSlots and readMakeups, the class rules work on the
 * result, and olderPlan, olderClass or olderClassRow shapes most answers. The timetable is kept
 * through the schedule rules, while make-up times are stored apart from it, on the class itself.
 */
import type { ReceivedOf } from '#contracts/index'
import { dateToStr, slashed } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { Class, WeeklySlot } from '../../records'
import { olderClass, olderClassRow, olderPlan } from '../../rows/olderClasses'
import { overlaps } from '../../rules/classes/clashes'
import { checkClass, checkPlan, editableClass, looksAfter } from '../../rules/classes/classes'
import { courseOf } from '../../rules/classes/courses'
import { planned } from '../../rules/classes/newClasses'
import {
  ownLimit,
  planFields,
  readAgeRange,
  readMakeups,
  readOlderClass,
  readSlots,
} from '../../rules/classes/olderForms'
import { keepTimetable, reconcile, relocate, timetableOf } from '../../rules/classes/schedule'
import { isAbout } from '../../rules/classes/subjects'
import { amendClass } from '../../rules/staff/handover'

type OpenPlan = Omit<ReceivedOf<'/classes/istimerepeat'>, 'remediationTimetableList'>

/**
 * A start or end date that is unset passes through as it came; only a set one becomes a day
 * string.
 */
const readPlan = ({ timetableList, times, startDate, endDate }: OpenPlan) => ({
  courseTimes: readSlots(timetableList),
  courseTotalNum: times,
  startDate: startDate && dateToStr(startDate),
  endDate: endDate && dateToStr(endDate),
})

/** The same for slots that give the same lessons, however they are grouped. */
const weekOf = (slots: WeeklySlot[]) =>
  String(slots.flatMap(({ week, startTime, endTime }) => week.map((day) => day + startTime + endTime)).sort())

/**
 * The upper age decides only when the lower ages are equal: 3 to 5 comes before 3 to 6, and both
 * before 4 to 5.
 */
const byAge = (a: Class, b: Class) => a.age[0] - b.age[0] || a.age[1] - b.age[1]
const orders: Record<1 | 2 | 3 | 4, typeof byAge> = {
  1: (a, b) => b.startDate.localeCompare(a.startDate),
  2: (a, b) => a.name.localeCompare(b.name, 'zh-CN'),
  3: byAge,
  4: (a, b) => byAge(b, a),
}

export default {
  classesgetbyordertypeandselectmethod(sent, { store, requireTag, now }) {
    const { courseId, subjectId, minAge, maxAge, page, num } = sent
    const member = requireTag(sent.orgId, 'jiaowu_tag')
    // A class matches when its age range overlaps the one asked for: 4 to 6 is found by a search
    // for 6 to 8, since 4 <= 8 and 6 >= 6. Sorting has to come before the page is cut, or each
    // page would be ordered on its own.
    const found = store.classes
      .where('orgId', member.orgId)
      .filter((each) => looksAfter(member, each) && each.name.includes(sent.name))
      .filter((each) => (!courseId || each.courseId === courseId) && each.age[0] <= maxAge && each.age[1] >= minAge)
      .filter((each) => isAbout(store.courses.get(each.courseId)!, subjectId))
      .sort(orders[sent.orderType])
    return {
      classInfoList: found
        .slice((page - 1) * num, page * num)
        .map((each) => olderClassRow(store, each, dateToStr(now))),
    }
  },

  getstartdateandenddatebystartdateandclasstimetable({ courseId, field = 'times', ...sent }, context) {
    courseOf(context, courseId)
    return olderPlan(planned(readPlan(sent), planFields[field], context.now))
  },

  istimerepeat({ remediationTimetableList, ...sent }, { user: _signedIn, now }) {
    const { hours } = planned(readPlan(sent), 'courseTotalNum', now)
    // One overlap between a make-up time and a planned hour is enough. Make-up times are not
    // compared with each other here.
    return { repeat: readMakeups(remediationTimetableList).some((time) => hours.some((hour) => overlaps(hour, time))) }
  },

  createclassdetail: (sent, context) => ({ id: readOlderClass(context, sent)().id }),

  getclassinfoforchange({ classId, orgTeacherId }, { store, staffOf, now, requireOwnPlace }) {
    requireOwnPlace(orgTeacherId)
    const found = store.classes.get(classId)
    if (!found) throw new Refused('该班级已被删除')
    return { getClassInfoForChange: olderClass(store, found, staffOf(found.orgId), dateToStr(now)) }
  },

  updateclassinfo(sent, context) {
    const { store, now } = context
    const { className: name, classroomId } = sent
    const ownClass = editableClass(context, sent.classId)
    if (!name.trim() || name.length > 20) throw new Refused('请输入班级名称，限制20字')
    const fields = {
      age: readAgeRange(sent),
      roomId: classroomId || ownClass.roomId,
      mainTeachId: sent.mainTeacherId,
      pkTeachId: sent.subTeacherId ?? undefined,
    }
    // The check runs before the timetable or the class is changed, so a refusal here leaves both
    // as they were.
    checkClass(store, ownClass.orgId, fields)
    // Without a room in the request the class stays where it is, and only a different room makes
    // the timetable move.
    if (classroomId && classroomId !== ownClass.roomId) {
      keepTimetable(store, ownClass, relocate(timetableOf(store, ownClass), classroomId, dateToStr(now)))
    }
    const courseExtendNum = ownLimit(store.courses.get(ownClass.courseId)!, sent)
    amendClass(store, ownClass, { ...fields, name, courseExtendNum }, now)
    return { result: true }
  },

  /** The make-up times that are sent take the place of those to come. */
  updateclassdetail({ classId, field, ...sent }, context) {
    const { store } = context
    const today = dateToStr(context.now)
    const ownClass = editableClass(context, classId)
    const coming = readMakeups(sent.remediationTimetableList)
    let timetable = timetableOf(store, ownClass)
    // When the make-up times are the field being changed, the timetable is merely read for the
    // answer and not saved.
    if (field !== 'remediationTimetableList') {
      if (ownClass.classModel === '按日期排课') throw new Refused('调整课时请在电脑端操作')
      const slots = readSlots(sent.timetableList)
      // Slots that only regroup the same lessons keep the stored courseTimes: one slot for 一 and 三
      // from 09:00 to 10:00 equals two slots of one day each.
      const plan = {
        courseTimes: weekOf(slots) === weekOf(ownClass.courseTimes) ? ownClass.courseTimes : slots,
        courseTotalNum: sent.times,
        startDate: slashed(sent.startDate),
        endDate: slashed(sent.endDate),
      }
      // The plan must pass before reconcile and keepTimetable run, since the latter already saves.
      checkPlan(plan)
      timetable = reconcile(timetable, plan, planFields[field], today)
      keepTimetable(store, ownClass, timetable)
    }
    // With today at 2026/03/10, a stored make-up on 03/09 stays, while one on 03/10 is gone unless
    // it is sent again.
    const makeupTimes = [...(ownClass.makeupTimes ?? []).filter(({ date }) => date < today), ...coming]
    ownClass.makeupTimes = makeupTimes.length ? makeupTimes : undefined
    return olderPlan(timetable)
  },
} satisfies Actions<'classes'>
