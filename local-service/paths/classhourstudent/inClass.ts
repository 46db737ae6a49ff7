/*
 * Shows the attendance of a lesson in progress and takes it, together with the teacher's own
 * sign-in. Taking it works in two stages: the checks and the marks are worked out first, and only
 * then are the sign-in and the marks stored. A refusal of any mark thus leaves both untouched.
 */
import { type Actions, Failed, Refused } from '../../context'
import { teachingStudent } from '../../rows/teaching'
import { type Entry, entriesOf, marked } from '../../rules/fees/ledger'
import { attendedHour, entryId, kindOfAbsence, markableEntry } from '../../rules/teaching/attendance'
import { signInTeacher } from '../../rules/teaching/teacherAttendance'
import { hasBegun } from '../../rules/teaching/teaching'

export default {
  getClassMidInfo({ classhourId, teacherId }, context) {
    const { store, now } = context
    context.requireOwnPlace(teacherId)
    const [hour, member] = attendedHour(context, classhourId)
    const { name, courseId } = store.classes.get(hour.classId)!
    // The caller's own sign-in, not that of a colleague; it decides both isTeacherSign and
    // isConductClassTeacher.
    const own = store.teacherAttendance.where('classhourId', hour.id).find((each) => each.orgTeacherId === member.id)
    return {
      classInfo: {
        classStudentList: entriesOf(store, hour).map((entry) => teachingStudent(store, entry)),
        isTeacherSign: own !== undefined,
        isConductClassTeacher: own?.role === '主课老师',
        canCheckAttendance: hasBegun(hour, now),
        isChangeClasshourAdmin: member.tags.includes('change_classhour_tag'),
        courseId,
        className: name,
        courseIco: store.courses.get(courseId)!.courseImg,
      },
    }
  },

  updataKaoqingInfo({ teacherId, classhourId, conductTeacherStatus, classhourStudentAttendanceList }, context) {
    const { store, now, requireTag } = context
    const [hour, member] = attendedHour(context, classhourId)
    if (teacherId !== member.id) throw new Refused('不能代替其他老师签到')
    if (!hasBegun(hour, now)) throw new Refused('班级尚未开始，不能提前打考勤')
    const main = store.teacherAttendance.where('classhourId', hour.id).find(({ role }) => role === '主课老师')
    // Only a claim to be the main teacher can collide. The same teacher may submit again, and
    // others can still sign in as assistants.
    if (conductTeacherStatus && main && main.orgTeacherId !== member.id) throw new Failed('该课时已有其他主课老师签到')

    // Keyed by enrollment, so that if a student is listed twice the later mark replaces the
    // earlier one.
    const marks = new Map<number, Entry>()
    for (const { id, enrollAuditionId, type } of classhourStudentAttendanceList) {
      // Deciding outright between leave and truancy takes a right of its own. A plain 缺勤 does not,
      // because kindOfAbsence makes the choice below.
      if (type === '请假' || type === '旷课') requireTag(member.orgId, 'attendance_tag')
      // enrollAuditionId takes precedence when sent; id serves only in its absence.
      const entry = markableEntry(store, hour, (each) => entryId(store, each) === (enrollAuditionId ?? id))
      marks.set(entry.enrollId, marked(store, entry, type === '缺勤' ? kindOfAbsence(store, entry) : type, member.id))
    }
    // Must stay after the loop, which can still refuse a mark; signing in earlier would leave a
    // sign-in without attendance.
    signInTeacher(store, hour.id, member.id, conductTeacherStatus ? '主课老师' : '助教老师')
    for (const mark of marks.values()) store.studentAttendance.add(mark)
    return true
  },
} satisfies Actions<'classhourstudent'>
