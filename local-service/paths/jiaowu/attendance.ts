/*
 * Shows the lessons and attendance of a class and changes the attendance of single students. The
 * actions on one lesson first get it through attendedHour, which also gives the member who acts,
 * and the two that change something then pick the student's entry with markableEntry. Refusals
 * come before the store is touched, so a refused request leaves the attendance as it was.
 */
import { type Actions, Refused } from '../../context'
import { classhourStudent, signedInTeacher, stripRow } from '../../rows/attendance'
import { editableClass } from '../../rules/classes/classes'
import { unitPriceOf } from '../../rules/classes/courses'
import { lessonsOf } from '../../rules/classes/schedule'
import { dropEntry } from '../../rules/classes/transfers'
import { entriesOf, leavesOf, marked } from '../../rules/fees/ledger'
import { watchingCharge } from '../../rules/notices/moneyMessages'
import { attendedHour, entryId, markableEntry, requireDue, takeOff } from '../../rules/teaching/attendance'

export default {
  /** The lessons of a class in the order of time. */
  getClasshourList({ classId }, context) {
    const { store, now } = context
    const ownClass = editableClass(context, classId)
    const course = store.courses.get(ownClass.courseId)!
    return {
      courseId: course.id,
      courseType: course.courseType,
      courseName: course.name,
      courseIco: course.courseImg,
      coursePrice: unitPriceOf(store, course),
      classhourList: lessonsOf(store, ownClass).map((hour) => stripRow(hour, ownClass.name, now)),
    }
  },

  getClasshourAttendance({ classhourId }, context) {
    const { store } = context
    const [hour] = attendedHour(context, classhourId)
    const teachers = store.teacherAttendance.where('classhourId', hour.id)
    // Only the first main teacher found fills that place; whoever else signed in, in whatever
    // role, goes to matchTeacher. Without a main teacher the field is null.
    const main = teachers.find(({ role }) => role === '主课老师')
    return {
      teachList: {
        mainTeacher: main ? signedInTeacher(store, main) : null,
        matchTeacher: teachers.filter((each) => each !== main).map((each) => signedInTeacher(store, each)),
      },
      stuList: entriesOf(store, hour).map((entry) => classhourStudent(store, entry)),
    }
  },

  /** Marks one student. With `check` a leave beyond the limit is left to the caller to decide. */
  updateKaoQin({ classhourId, enrollId, state, check, teacherId }, context) {
    const { store, now } = context
    context.requireOwnPlace(teacherId)
    const [hour, member] = attendedHour(context, classhourId)
    const entry = markableEntry(store, hour, (each) => each.enrollId === enrollId)
    // Sending a student back works only for an entry that was moved in for the time being. It
    // drops the entry and returns at once, so the rights, the date and the leave limit below play
    // no part.
    if (state === '调回原课时' && entry.label === '临时调入') {
      dropEntry(store, entry)
      return { result: true }
    }
    if (state === '调回原课时') throw new Refused('无法设置该考勤状态')
    // Presence needs neither of these tags; only the two kinds of absence do.
    if (state === '请假' || state === '旷课') context.requireTag(member.orgId, 'jiaowu_tag', 'attendance_tag')
    requireDue(hour, state, now)
    const leaves = leavesOf(store, entry.chargeId, hour.id)
    const { qingJiaLimitNum, yiQingJiaNum } = leaves
    // A negative limit stops no leave. With a limit of 2, one leave taken lets the next through,
    // and two taken return the numbers with nothing stored. Without check the leave is stored
    // whatever the count.
    if (check && state === '请假' && qingJiaLimitNum >= 0 && yiQingJiaNum >= qingJiaLimitNum) {
      return { result: false, ...leaves }
    }
    const mark = marked(store, entry, state, member.id)
    // The mark is added inside the callback, so that watchingCharge surrounds the change to the
    // charge; adding it beforehand would take the change out of its sight.
    watchingCharge(context, store.charges.get(mark.chargeId), () => store.studentAttendance.add(mark))
    return { result: true }
  },

  setStuOutClasshour({ classhourId, stuId }, context) {
    const { store } = context
    const [hour, member] = attendedHour(context, classhourId)
    const entry = markableEntry(store, hour, (each) => entryId(store, each) === stuId)
    // Only an entry nobody has dealt with may be taken off the lesson; a recorded attendance
    // stays.
    if (entry.state !== '未处理') throw new Refused('该学员已有考勤记录，不可删除')
    takeOff(store, entry, member.id)
    return { result: true }
  },
} satisfies Actions<'jiaowu'>
