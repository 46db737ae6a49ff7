/*
 * Answers the requests for moving students between lessons: make-up lessons for absences, a move
 * into an existing class hour, and extra lessons for students who weren't in it. The lists and the
 * changes work as pairs: a list offers students or their missed lessons, and the matching action
 * takes back the chosen ids. findMissed feeds both lists of absences, so the counts per student
 * and the lessons behind them follow the same filters. The actions make their checks before their
 * first change to the store, so a refusal there leaves the timetable and the entries as they were.
 */
import type { ReceivedOf } from '#contracts/index'
import type { Guest, MissedState } from '@/records/transfer'
import { dateToStr } from '@/service/values/days'
import { type Actions, type Context, Refused } from '../../context'
import type { Class, ClassHour, Id } from '../../records'
import { adjustableClass } from '../../rows/classes'
import { guestRow } from '../../rows/transfers'
import { editableClass, looksAfter } from '../../rules/classes/classes'
import { isPlaceOn } from '../../rules/classes/classStudents'
import { makeUpClash, missedEntry, requireNewcomers, transferringOrg } from '../../rules/classes/guests'
import { add, keepTimetable, lessonsOf, lessonText, timetableOf } from '../../rules/classes/schedule'
import { addGuest, isMissed, transfer } from '../../rules/classes/transfers'
import { usableCharge } from '../../rules/fees/charges'
import { type Entry, entriesOf } from '../../rules/fees/ledger'
import { attendedHour } from '../../rules/teaching/attendance'
import type { Store } from '../../store'

const names = new Intl.Collator('zh-CN')
const byName = (a: Guest, b: Guest) => names.compare(a.stuName, b.stuName)

/**
 * Carries the class hour and the class along with the entry, so that later filters and rows
 * needn't look them up again.
 */
interface Missed extends Entry {
  hour: ClassHour
  ownClass: Class
}

/** What the students in reading have missed in a period. */
function findMissed(context: Context, asked: Omit<ReceivedOf<'/jiaowu/getStuClasshour'>, 'enrollId'>): Missed[] {
  const { store } = context
  const { kaoQinState, courseId } = asked
  // Both days become text of the form 2024/03/05, which sorts like the dates themselves. The
  // comparison below includes the first and the last day.
  const [first, last] = [dateToStr(asked.startDate), dateToStr(asked.endDate)]
  const text = asked.searchText.trim().toLowerCase()

  // An empty search text matches everybody, since every string includes it. An empty kaoQinState
  // likewise lets any missed state through. The student is read only once the enrollment is known
  // to exist.
  function isWanted({ enrollId, state, ownClass }: Missed) {
    const enrollment = store.enrollments.get(enrollId)
    if (enrollment?.state !== '在读' || (kaoQinState && state !== kaoQinState)) return false
    const { name, aliasname } = store.students.get(enrollment.stuId)!
    return [name, aliasname, ownClass.name].some((each) => each.toLowerCase().includes(text))
  }

  // Goes from classes to their lessons to the entries of each lesson. Without a courseId all
  // courses of the institution count.
  return store.classes
    .where('orgId', transferringOrg(context, asked.orgId))
    .filter((ownClass) => !courseId || ownClass.courseId === courseId)
    .flatMap((ownClass) =>
      lessonsOf(store, ownClass)
        .filter(({ date }) => first <= date && date <= last)
        .flatMap((hour) => entriesOf(store, hour).map((entry) => ({ ...entry, hour, ownClass }))),
    )
    .filter((entry) => isMissed(entry) && isWanted(entry))
}

/**
 * Without a class hour the set is empty, so callers can pass the result of a lookup that found
 * nothing.
 */
const studentsIn = (store: Store, hour?: ClassHour) =>
  new Set((hour ? entriesOf(store, hour) : []).map(({ enrollId }) => enrollId))

/** An entry that nobody has marked isn't stored, so a student's entry goes by the id of its class hour. */
const missedEntries = (store: Store, orgId: Id, stuList: { enrollId: Id; clshstuId: Id }[]) =>
  stuList.map(({ enrollId, clshstuId }) => missedEntry(store, orgId, clshstuId, enrollId))

/**
 * Expects four digits: '0930' becomes '09:30'.
 */
const withColon = (time: string) => `${time.slice(0, 2)}:${time.slice(2)}`

export default {
  /** The classes that the caller looks after, those that have ended last. */
  chooseClassInConcentratedRemedialClassesFunction({ orgTeacherId }, { store, requireTag, now }) {
    const member = requireTag(store.orgTeachers.get(orgTeacherId)?.orgId, 'jiaowu_tag')
    // The right is looked up through the institution of the orgTeacherId sent, so a colleague's id
    // would lead to the caller's own place there. Only the caller's own id is accepted.
    if (member.id !== orgTeacherId) throw new Refused('不能代替其他用户操作')
    const today = dateToStr(now)
    // An ended class counts 1 and a running one 0, so the ended go last. The sort is stable and
    // keeps the store's order within both groups.
    const classes = store.classes
      .where('orgId', member.orgId)
      .filter((each) => looksAfter(member, each))
      .sort((a, b) => Number(a.endDate < today) - Number(b.endDate < today))
    return { classList: classes.map((each) => ({ ...adjustableClass(store, each, today), courseId: each.courseId })) }
  },

  /** Those who missed lessons of the chosen class's course stand first. */
  getMakeUpLessonsStu({ type: _, classhourId, ...asked }, context) {
    const { store, now } = context
    const byStudent = new Map<Id, Missed[]>()
    for (const entry of findMissed(context, asked)) {
      byStudent.set(entry.enrollId, [...(byStudent.get(entry.enrollId) ?? []), entry])
    }
    // Whoever already stands in the chosen class hour can't be moved into it, so they leave the
    // map before the rows are built. An unknown classhourId removes nobody.
    for (const enrollId of studentsIn(store, store.classHours.get(classhourId))) byStudent.delete(enrollId)

    const courseId = store.classes.get(asked.classId)?.courseId
    // Gives 1 or 0 for use in the sort. The map is keyed by numbers, and a key of another type
    // would find nothing, hence the conversion of the row's id.
    const isOfCourse = ({ enrollId }: Guest) =>
      Number(byStudent.get(Number(enrollId))!.some(({ ownClass }) => ownClass.courseId === courseId))
    // One row for each student, with the absences counted by state. The enrollment must exist, as
    // findMissed drops entries without one.
    const stuList = [...byStudent].map(([enrollId, missed]) => {
      const count = (wanted: MissedState) => missed.filter(({ state }) => state === wanted).length
      const guest = guestRow(store, store.enrollments.get(enrollId)!, dateToStr(now))
      return { ...guest, kuangKe: count('旷课'), qinJia: count('请假'), weiChuLi: count('未处理') }
    })
    // With a of the course and b not, 0 - 1 is negative and a comes first. Equal values fall back
    // to the order of names.
    return { stuList: stuList.sort((a, b) => isOfCourse(b) - isOfCourse(a) || byName(a, b)) }
  },

  // The clshStuId given out here is the id of the class hour, which is what missedEntries expects
  // back from the two actions that move students.
  getStuClasshour({ enrollId, ...asked }, context) {
    const classhourList = findMissed(context, asked)
      .filter((entry) => entry.enrollId === enrollId)
      .map(({ hour, state, ownClass }) => ({
        clshStuId: hour.id,
        time: lessonText(hour),
        kaoQinState: state,
        className: ownClass.name,
        teachName: context.store.orgTeachers.get(ownClass.mainTeachId)?.aliasname ?? '',
      }))
    return { classhourList: classhourList.sort((a, b) => a.time.localeCompare(b.time)) }
  },

  /** A new class hour of the class, for those alone who are moved into it. */
  makeUpLessons({ classId, date, startTime, endTime, stuList }, context) {
    const { store } = context
    const ownClass = editableClass(context, classId)
    const lesson = { date: dateToStr(date), startTime: withColon(startTime), endTime: withColon(endTime) }
    // The clash and the students are checked before an id is taken or the timetable is touched.
    // Only the result 2 refuses the lesson; other results let it pass.
    if (makeUpClash(store, ownClass, lesson) === 2) throw new Refused('与班级内其他课时冲突请重新调整')
    const entries = missedEntries(store, ownClass.orgId, stuList)
    requireNewcomers(store, entries)

    const made = { ...lesson, id: store.newId(), isMakeUp: true }
    // The timetable has to be kept first: the loop below fetches the new class hour from the store
    // by the id chosen here.
    keepTimetable(store, ownClass, add(timetableOf(store, ownClass), made))
    for (const entry of entries) transfer(store, entry, store.classHours.get(made.id)!)
    return { result: true }
  },

  tempAdjustClasshour({ classhourId, stuList }, context) {
    const { store } = context
    const [hour, { orgId }] = attendedHour(context, classhourId)
    if (!stuList.length) throw new Refused('请选择调课学员')
    // Every absence is found and checked before the first transfer, so one bad choice doesn't
    // leave half of the students moved.
    const entries = missedEntries(store, orgId, stuList)
    requireNewcomers(store, entries, hour)
    for (const entry of entries) transfer(store, entry, hour)
    return { result: true }
  },

  /** The students in reading who don't stand in the class hour. */
  getTempAddClasshourStu({ classhourId }, context) {
    const { store, now } = context
    const [hour, { orgId }] = attendedHour(context, classhourId)
    const today = dateToStr(now)
    const present = studentsIn(store, hour)
    const stuList = store.enrollments
      .where('orgId', orgId)
      .filter(({ id, state }) => state === '在读' && !present.has(id))
      .map((enrollment) => {
        // Only places that are on today count, so classes a student has left don't show.
        const classes = store.classStudents
          .where('enrollId', enrollment.id)
          .filter((place) => isPlaceOn(place, today))
          .map(({ classId }) => store.classes.get(classId)!)
        // Two classes of one course give one course name but two class names.
        return {
          ...guestRow(store, enrollment, today),
          couNames: [...new Set(classes.map(({ courseId }) => store.courses.get(courseId)!.name))],
          classNames: classes.map(({ name }) => name),
        }
      })
    return { stuList: stuList.sort(byName) }
  },

  tempAddClasshour({ classhourId, stuList }, context) {
    const { store } = context
    const [hour, { orgId }] = attendedHour(context, classhourId)
    if (!stuList.length) throw new Refused('请选择加课学员')
    // All charges are checked before any guest is added. Each must belong to the institution of
    // the class hour, or the whole request is refused.
    for (const { enrollId, chargeId } of stuList) {
      if (usableCharge(context, enrollId, chargeId).orgId !== orgId) throw new Refused('该学员不存在')
    }
    requireNewcomers(store, stuList, hour)
    for (const student of stuList) addGuest(store, hour, { ...student, label: '临时加课' })
    return { result: true }
  },
} satisfies Actions<'jiaowu'>
