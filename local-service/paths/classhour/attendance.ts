/*
 * Shows and records the attendance of one class hour. Each path gets the hour from attendedHour,
 * and the ledger supplies its entries, one for each student concerned. To record a state,
 * markableEntry finds the entry, marked makes a new record from it, and that record is added to
 * the store. Filling in a whole lesson also signs its teachers in.
 */
import { type DetailStudent, detailStates, type ExpectedStudent, stateChanges } from '@/records/classAttendance'
import { type Actions, Refused } from '../../context'
import type { TeacherAttendance } from '../../records'
import { datedHour, signedInTeacher } from '../../rows/attendance'
import { teachingMode } from '../../rows/transfers'
import { unitPriceOf } from '../../rules/classes/courses'
import { dropEntry } from '../../rules/classes/transfers'
import { type Entry, entriesOf, expectedIn, marked } from '../../rules/fees/ledger'
import { attendedHour, entryId, kindOfAbsence, markableEntry, requireDue } from '../../rules/teaching/attendance'
import { isFound } from '../../rules/teaching/lessonRecords'
import { signInTeacher } from '../../rules/teaching/teacherAttendance'
import { hasBegun } from '../../rules/teaching/teaching'
import { studentOf } from '../../rules/teaching/works'
import { byLetter } from '../../rules/values/letters'
import type { Store } from '../../store'

/**
 * A booked trial is identified by enrollAuditionId and any other entry by stuId, the same two ids
 * that changestudentstate accepts. The status is a position in detailStates, so reordering that
 * list would change what callers receive.
 */
function detailStudent(store: Store, entry: Entry): DetailStudent {
  const { label, state, chargeId } = entry
  const { id, name, aliasname, portraitLink } = studentOf(store, entry)
  // Without a charge, chargeType stays undefined; a charge of any type but 按时间缴费 is shown as 按次缴费.
  const charge = store.charges.get(chargeId)
  return {
    ...(label === '预约试课' ? { enrollAuditionId: entry.id } : { stuId: id }),
    name,
    aliasName: aliasname,
    portraitLink,
    attendanceStatus: detailStates.indexOf(state),
    temporaryInto: label === '临时调入',
    temporaryOut: label === '临时调出',
    temporaryAddclass: label === '临时加课',
    chargeType: charge && (charge.type === '按时间缴费' ? '按期缴费' : '按次缴费'),
  }
}

function expectedStudent(store: Store, entry: Entry): ExpectedStudent {
  const { name, portraitLink } = studentOf(store, entry)
  // 1 means that the parent said the student comes, 2 that the student stays away, and 3 that
  // there is no answer yet. The counts in getclasshourteachersignandattend use the same codes.
  const type = entry.parentAnswer ? (entry.parentAnswer.comes ? 1 : 2) : 3
  return { stuId: entryId(store, entry), stuName: name, portraitLink, type }
}

export default {
  /** The counts are those of the whole class hour, whatever is searched for. */
  getclasshourattendancedetailbyclasshourid({ classhourId, name: search }, context) {
    const { store } = context
    const [hour] = attendedHour(context, classhourId)
    const ownClass = store.classes.get(hour.classId)!
    const course = store.courses.get(ownClass.courseId)!
    const signedInAs = (role: TeacherAttendance['role']) =>
      store.teacherAttendance
        .where('classhourId', hour.id)
        .filter((each) => each.role === role)
        .map((each) => signedInTeacher(store, each))
        .map(({ id, name, img }) => ({ teacherId: id, name, portraitLink: img }))
    // The totals are taken from expectedIn, but the list from entriesOf and then the search, so
    // the length of the list cannot stand in for totalNum.
    const expected = expectedIn(store, hour)
    const count = (state: Entry['state']) => expected.filter((entry) => entry.state === state).length
    const students = entriesOf(store, hour)
      .map((entry) => detailStudent(store, entry))
      .filter(({ name, aliasName }) => isFound(search, [name, aliasName]))
    return {
      signedMainTeacher: signedInAs('主课老师'),
      signedSubTeacher: signedInAs('助教老师'),
      classhourAttendanceDetail: {
        courseId: course.id,
        courseName: course.name,
        courseType: teachingMode(course),
        className: ownClass.name,
        unitPrice: unitPriceOf(store, course),
        totalNum: expected.length,
        attendanceNum: count('出勤'),
        qingjiaNum: count('请假'),
        kuangkeNum: count('旷课'),
        undoneNum: count('未处理'),
        classhourStudentMidClassAttendanceForAlphabetList: byLetter(students, ({ name }) => name).map(
          ([name, classhourStudentMidClassAttendanceList]) => ({ name, classhourStudentMidClassAttendanceList }),
        ),
      },
    }
  },

  changestudentstate({ classhourId, stuId, enrollAuditionId, state: code, teacherId }, context) {
    const { store, now } = context
    // The teacherId sent is used only for this check; the mark is made in the name of the member
    // that attendedHour returns.
    context.requireOwnPlace(teacherId)
    const [hour, member] = attendedHour(context, classhourId)
    // If both ids are sent, the one of the trial wins.
    const entry = markableEntry(store, hour, (each) => entryId(store, each) === (enrollAuditionId ?? stuId))
    // Looks the code up in reverse: the state whose entry in stateChanges equals it, or undefined
    // if none does.
    const state = detailStates.find((each) => stateChanges[each] === code)
    // A code without a state is accepted only for an entry labelled 临时调入, which is then dropped
    // instead of marked.
    if (state) {
      requireDue(hour, state, now)
      store.studentAttendance.add(marked(store, entry, state, member.id))
    } else if (entry.label === '临时调入') dropEntry(store, entry)
    else throw new Refused('无法设置该考勤状态')
    return { result: true }
  },

  getclasshourteachersignandattend({ classhourId }, context) {
    const { store } = context
    const [hour] = attendedHour(context, classhourId)
    const students = expectedIn(store, hour).map((entry) => expectedStudent(store, entry))
    // These are forecasts from the parents' answers, not attendance: of 10 students with 6 coming
    // and 1 staying away, unDoneNum is 3.
    const count = (type: ExpectedStudent['type']) => students.filter((student) => student.type === type).length
    return {
      classhourTeacherSignAndAttend: {
        className: store.classes.get(hour.classId)!.name,
        ...datedHour(hour),
        totalNum: students.length,
        predictAttendNum: count(1),
        predictLeaveNum: count(2),
        unDoneNum: count(3),
        classhourStudentParentSignDetailList: students,
      },
    }
  },

  /** Signs the teachers in and marks the students, after the lesson. */
  fillattendanceforstudent(
    { classhourId, teacherId, mainTeacherId, subTeacherId, simpleClasshourStudentList },
    context,
  ) {
    const { store, now } = context
    const [hour, member] = attendedHour(context, classhourId)
    // This id is compared with the member's teacherId, while mainTeacherId and subTeacherId are
    // keys of orgTeachers; the two kinds must not be mixed up.
    if (teacherId !== member.teacherId) throw new Refused('不能代替其他老师操作')
    if (!hasBegun(hour, now)) throw new Refused('班级尚未开始，不能提前打考勤')
    if (subTeacherId === mainTeacherId) throw new Refused('主课老师和助教老师不能是同一人')
    // An empty subTeacherId means that there is no assistant, so only the main teacher is looked
    // up.
    for (const id of subTeacherId === '' ? [mainTeacherId] : [mainTeacherId, subTeacherId]) {
      const teacher = store.orgTeachers.get(id)
      if (teacher?.orgId !== member.orgId || teacher.isDismissed) throw new Refused('该老师已不在本机构')
    }
    // Marks are collected before anything is saved, so a student who cannot be marked stops the
    // request before the teachers are signed in. The enrolment is the key: a student sent first as
    // present and then as absent ends with the absence alone.
    const marks = new Map<number, Entry>()
    for (const { studentId, type } of simpleClasshourStudentList) {
      const entry = markableEntry(store, hour, (each) => entryId(store, each) === studentId)
      marks.set(entry.enrollId, marked(store, entry, type ? '出勤' : kindOfAbsence(store, entry), member.id))
    }
    signInTeacher(store, hour.id, mainTeacherId, '主课老师')
    if (subTeacherId !== '') signInTeacher(store, hour.id, subTeacherId, '助教老师')
    for (const mark of marks.values()) store.studentAttendance.add(mark)
    return { result: true }
  },
} satisfies Actions<'classhour'>
