/*
 * Reports on the students who were new within a span of days, either as a count for each day with
 * an enrollment rate, or as a page of records grouped by day. Both reports turn the sent dates
 * into slashed text with daysOf and let newStudents pick the students. Whether a student counts as
 * enrolled is decided by hasPaid in both.
 */
import { addDays, dateToStr, slashed } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { Enrollment } from '../../records'
import { newStuRecord } from '../../rows/leads'
import { trialLessonsOf } from '../../rules/recruitment/leads'
import { hasPaid } from '../../rules/students/followUp'
import { newStudents } from '../../rules/students/newStudents'
import type { Store } from '../../store'

const daysOf = ({ startDate, endDate }: { startDate: string; endDate: string }) => ({
  first: slashed(startDate),
  last: slashed(endDate),
})

const countEnrolled = (store: Store, students: Enrollment[]) => students.filter((each) => hasPaid(store, each)).length

/**
 * The second number is the remainder of the first, so the two always add up to the students given.
 */
function summaries(store: Store, students: Enrollment[]) {
  const enrolled = countEnrolled(store, students)
  return [`已报名${enrolled}人`, `未报名${students.length - enrolled}人`]
}

export default {
  getNewStuStatistics(sent, context) {
    const { first, last } = daysOf(sent)
    const students = newStudents(context, { orgId: sent.orgId, first, last })
    // Bounds the loop below, which makes an entry for each day, also for days without new
    // students. A last day before the first passes this check and gives an empty total.
    if (last > addDays(first, 366)) throw new Refused('最多统计一年')
    const total = []
    for (let date = first; date <= last; date = addDays(date, 1)) {
      total.push({ date, count: students.filter(({ createDate }) => createDate === date).length })
    }
    // With no students the && stops at 0, which avoids dividing by zero and shows as 0%. One
    // enrolled out of three shows as 33%.
    const rate = students.length && countEnrolled(context.store, students) / students.length
    return { total, enrollRate: `${Math.round(rate * 100)}%` }
  },

  /** A day's summary counts the whole day, also where the page ends within it. */
  getNewStuStatisticsInfo(sent, context) {
    const { store, now } = context
    const { referrerFilter, enrollTeachFilter, tryTeachFilter, index, num } = sent
    const students = newStudents(context, { ...sent, ...daysOf(sent), search: sent.searchName }).filter(
      ({ id, referrerId, followTeacherId }) =>
        (!referrerFilter || referrerId === referrerFilter) &&
        (!enrollTeachFilter || followTeacherId === enrollTeachFilter) &&
        (!tryTeachFilter || trialLessonsOf(store, id).some(({ ownClass }) => ownClass.mainTeachId === tryTeachFilter)),
    )
    // index is a row offset, not a page number: index 20 with num 10 takes rows 20 to 29.
    const page = students.slice(index, index + num)
    // The Set keeps each day once, in the order in which the page first meets it. If a day has 8
    // students and 5 of them are on this page, its summary covers 8 and its records list 5.
    const workRecords = [...new Set(page.map(({ createDate }) => createDate))].map((day) => {
      const isOfDay = ({ createDate }: Enrollment) => createDate === day
      return {
        daySummary: [day, ...summaries(store, students.filter(isOfDay))].join('|'),
        newStuRecords: page.filter(isOfDay).map((each) => newStuRecord(store, each, dateToStr(now))),
      }
    })
    const totalDaySummary = [`共${students.length}人`, ...summaries(store, students)].join('，')
    return { workRecords, wholeNum: students.length, totalDaySummary }
  },
} satisfies Actions<'newEnroll'>
