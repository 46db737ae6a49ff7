/*
 * Lists the lessons that a student can be booked into for a trial, grouped by day. Each class of
 * the student's institution goes through the class, course, price standard and search filters,
 * then yields one row for each of its remaining lessons. The rows of all classes are sorted
 * together before they are split into days, because one day can mix several classes.
 */
import type { BookableHour } from '@/records/trial'
import { toCents, yuanText } from '@/service/fees/money'
import { addDays, dateToStr, mondayOf, weekdayOf } from '@/service/values/days'
import type { Actions } from '../../context'
import type { Id } from '../../records'
import { lessonsOf } from '../../rules/classes/schedule'
import { entriesOf } from '../../rules/fees/ledger'
import { ownEnrollment } from '../../rules/students/students'

/**
 * An empty list of ids means no filter.
 */
const isAmong = (ids: Id[], id: Id) => !ids.length || ids.includes(id)

export default {
  /** The lessons of open classes that the student isn't in; one that is taught one to one only while it is free. */
  getAppointCourseList(sent, context) {
    const { store, now } = context
    const { id: enrollId, orgId } = ownEnrollment(context, sent.enrollId)
    // Without dates the span is the current week, Monday to Sunday. With only minTime it is that
    // day and the six after it.
    const first = sent.minTime || dateToStr(mondayOf(now))
    const last = sent.maxTime || addDays(first, 6)

    const offered = store.classes.where('orgId', orgId).flatMap((ownClass) => {
      const { id, name: className, courseId, courseMinusNum, mainTeachId, isOpen } = ownClass
      const course = store.courses.get(courseId)
      const teacherName = store.orgTeachers.get(mainTeachId)?.aliasname ?? ''
      if (!course || !isOpen || !isAmong(sent.classIdList, id) || !isAmong(sent.courseIdList, courseId)) return []
      if (!isAmong(sent.pricestandardIdList, course.spendId)) return []
      // One matching name is enough, and an empty search text matches every name.
      if (![course.name, className, teacherName].some((name) => name.includes(sent.seachValue))) return []
      // The product is taken in cents: a trial price of 50 yuan with a courseMinusNum of 2 gives
      // 5000 * 2 = 10000 cents.
      const cost = yuanText(toCents(store.priceStandards.get(course.spendId)?.singleTryCoursePrice) * courseMinusNum)
      const shown = { className, courseLogo: course.courseImg, teacherName, courseMinusNum, cost }
      return lessonsOf(store, ownClass)
        .filter(({ date, isMakeUp }) => date >= first && date <= last && !isMakeUp)
        .filter(
          (hour) =>
            !entriesOf(store, hour).some((entry) => entry.enrollId === enrollId || course.courseType === '一对一'),
        )
        .map(({ id: classhourId, date, startTime, endTime }) => ({
          date,
          row: { ...shown, classhourId, time: `${startTime}-${endTime}` } satisfies BookableHour,
        }))
    })
    // Sorting by date and then time also sets the order of the days below, since the Set keeps
    // first appearances. Days without a lesson don't appear.
    offered.sort((a, b) => (a.date + a.row.time).localeCompare(b.date + b.row.time))
    const result = [...new Set(offered.map(({ date }) => date))].map((day) => ({
      datatime: `星期${weekdayOf(day)} ${day}`,
      classhourList: offered.filter(({ date }) => date === day).map(({ row }) => row),
    }))
    return { result }
  },
} satisfies Actions<'newEnroll'>
