/*
 * Moves the students and classes of one teacher to another and supplies the lists from which a
 * manager chooses. A handover usually goes from the list of teachers to one teacher's open work,
 * then to the possible receivers, and ends in one of the two change actions. After the first list,
 * each action gets its teachers through managedTeacher, which ties them to the asker's rights. The
 * rows are built by shared helpers, so the counts in the detail view and the lists shown
 * afterwards agree.
 */
import type { ExchangeClass } from '@/records/handover'
import { dateToStr } from '@/service/values/days'
import type { Actions, Context } from '../../context'
import type { Class, Enrollment, OrgTeacher } from '../../records'
import { personOf } from '../../rows/teachers'
import { lessonsOf } from '../../rules/classes/schedule'
import { isHead, managedTeacher, roleNames } from '../../rules/staff/grants'
import {
  checkReceiver,
  chosenOf,
  clashesFor,
  classesOf,
  followedBy,
  handClassOver,
  handStudentOver,
  teachTypeIn,
} from '../../rules/staff/handover'
import { managerTags } from '../../rules/staff/rights'
import { teachersOf } from '../../rules/staff/teachers'
import { ageOn } from '../../rules/students/birthdays'
import { isOver } from '../../rules/teaching/teaching'
import { byLetter } from '../../rules/values/letters'

/**
 * Describes a class from the view of one teacher, as teachType depends on both. Types above 2 are
 * reported as 2, so 3 becomes 2 and 1 stays. Of the lessons, those over by now are counted apart:
 * 10 planned with 4 held gives 10 and 4.
 */
function exchangeClass({ store, now }: Context, ownClass: Class, teacher: OrgTeacher): ExchangeClass {
  const lessons = lessonsOf(store, ownClass)
  return {
    classId: ownClass.id,
    className: ownClass.name,
    teachType: Math.min(teachTypeIn(ownClass, teacher), 2),
    classAllTimes: lessons.length,
    classOverTimes: lessons.filter((hour) => isOver(hour, now)).length,
  }
}

/** Those of a permission area who could take a teacher's work, marked where their times clash with one of the classes. */
function receivers({ store, now }: Context, from: OrgTeacher, kind: string, classes: Class[] = []) {
  // The giver is left out by comparing objects, not ids, so from must be the very object that
  // teachersOf returns. One clashing class is enough to mark a receiver; with the default empty
  // list nobody is marked.
  const rows = teachersOf(store, { orgId: from.orgId, kind, status: '在职老师' })
    .filter((member) => member !== from)
    .map((member) => ({
      teacherId: member.id,
      name: member.name,
      aliasName: member.aliasname,
      portraitLink: personOf(store, member).portraitLink,
      hasChecked: classes.some((each) => clashesFor(store, member, each, now)),
    }))
  // byLetter yields pairs of a letter and its rows, which become the tagged groups of the answer.
  const groups = byLetter(rows, ({ name }) => name)
  return { teacherForSelectList: groups.map(([tag, teacherBriefInfoList]) => ({ tag, teacherBriefInfoList })) }
}

/**
 * Lists the students a teacher follows in one enrolment state. Ages are worked out for today, and
 * hasChecked starts as false for the chooser to change.
 */
function studentsOf({ store, now }: Context, teacher: OrgTeacher, wanted: Enrollment['state']) {
  return followedBy(store, teacher)
    .filter(({ state }) => state === wanted)
    .map(({ id: enrollId, stuId }) => {
      const { name, aliasname: aliasName, birthday, portraitLink } = store.students.get(stuId)!
      return { enrollId, name, aliasName, age: ageOn(birthday, dateToStr(now)), portraitLink, hasChecked: false }
    })
}

export default {
  /** The headmasters are listed only for one of them. */
  getorgteacherjoininfobyorgidandname({ orgId, name, isHeadmaster }, { store, requireTag, now }) {
    // Both are needed: the asker must be a head and must ask for heads. Any other manager gets the
    // list without them, whatever is sent.
    const seesAll = isHead(requireTag(orgId, ...managerTags)) && isHeadmaster
    // No status is passed, so teachers who left are listed too and marked by exit. The last two
    // flags tell whether classes or students still wait to be handed over.
    const orgTeacherJoinInfoList = teachersOf(store, { orgId, text: name })
      .filter((member) => seesAll || !isHead(member))
      .map((member) => ({
        orgTeacherId: member.id,
        portraitLink: personOf(store, member).portraitLink,
        firstname: member.name,
        exit: member.isDismissed,
        teaching: classesOf(store, member, now).current.length > 0,
        enrollment: followedBy(store, member).length > 0,
      }))
    return { orgTeacherJoinInfoList }
  },

  getorgteacherjoindetailinfobyorgteacherid({ orgTeacherId }, context) {
    const { store, now } = context
    // The sent id is resolved before anything is read, so the whole answer concerns a teacher whom
    // the asker may manage.
    const { teacher } = managedTeacher(context, orgTeacherId)
    return {
      orgTeacherJoinDetaliInfo: {
        orgTeacherId,
        portraitLink: personOf(store, teacher).portraitLink,
        name: teacher.name,
        aliasName: teacher.aliasname,
        dismissTag: teacher.isDismissed,
        headmaster: teacher.tags.includes('boss_tag'),
        roleNameList: roleNames(teacher),
        studyStuNum: studentsOf(context, teacher, '在读').length,
        communicateStuNum: studentsOf(context, teacher, '潜在').length,
        classExchangeInfoList: classesOf(store, teacher, now).current.map((each) =>
          exchangeClass(context, each, teacher),
        ),
      },
    }
  },

  // Enrolment work has no timetable, so no classes are passed and no receiver is marked for a
  // clash.
  getenrollteacherbyorgteacherid: ({ orgId, orgTeacherId }, context) =>
    receivers(context, managedTeacher(context, orgTeacherId, orgId).teacher, '招生权限'),

  // The two lists match studyStuNum and communicateStuNum of the detail view, as they come from
  // the same helper with the same states.
  getenrollstubriefinfobyorgteacherid({ orgTeacherId }, context) {
    const { teacher } = managedTeacher(context, orgTeacherId)
    return {
      enrollStuBriefInfo: {
        studyStuBriefInfos: studentsOf(context, teacher, '在读'),
        communicateStuBriefInfo: studentsOf(context, teacher, '潜在'),
      },
    }
  },

  changeenrollteacherbyorgteacheridandenrollid({ orgTeacherId, enrollIdList }, context) {
    const { store } = context
    // Here orgTeacherId is the receiver; in the listing actions it is the teacher who gives work
    // away.
    const { teacher: to } = managedTeacher(context, orgTeacherId)
    checkReceiver(to)
    // The choice is made among all enrolments of the receiver's institution, whoever follows the
    // students now. That limit keeps the students of other institutions out.
    const students = chosenOf(store.enrollments.where('orgId', to.orgId), enrollIdList, ({ id }) => id)
    for (const each of students) handStudentOver(store, each, to)
    // With nothing chosen the loop doesn't run, and false tells the client that nothing moved.
    return { isChanged: students.length > 0 }
  },

  getclassteacherbyorgteacherid({ orgId, orgTeacherId, classId }, context) {
    const { teacher } = managedTeacher(context, orgTeacherId, orgId)
    // With a classId only that class is tested for clashes; without one, all current classes of
    // the giver are, and a receiver is marked if any of them clashes.
    const classes = classesOf(context.store, teacher, context.now).current.filter(
      ({ id }) => !classId || id === classId,
    )
    return receivers(context, teacher, '教学权限', classes)
  },

  // Turns the question of getclassteacherbyorgteacherid round: the receiver is settled, and each
  // class tells whether it clashes with that teacher's times.
  getteachclassbriefinfobyorgteacherid({ beChangedorgTeacherId, selectOrgTeacher }, context) {
    const { store, now } = context
    const { teacher: from } = managedTeacher(context, beChangedorgTeacherId)
    // The giver's institution is passed along so that the receiver is looked up for the same one.
    const { teacher: to } = managedTeacher(context, selectOrgTeacher, from.orgId)
    const classExchangeInfoList = classesOf(store, from, now).current.map((each) => ({
      ...exchangeClass(context, each, from),
      conflict: clashesFor(store, to, each, now),
      hasChecked: false,
    }))
    return { classExchangeInfoList }
  },

  changeclassteacherbyorgteacheridandclassid({ beChangedorgTeacherId, selectOrgTeacherId, classIdList }, context) {
    const { store, now } = context
    const { teacher: from } = managedTeacher(context, beChangedorgTeacherId)
    const { teacher: to } = managedTeacher(context, selectOrgTeacherId, from.orgId)
    // The giver goes into the check as well, unlike for students, where the request doesn't name
    // one.
    checkReceiver(to, from)
    // Only classes that are current for the giver can be chosen. The list is complete before the
    // first class moves, so a handover can't alter what the loop walks through.
    const classes = chosenOf(classesOf(store, from, now).current, classIdList, ({ id }) => id)
    for (const each of classes) handClassOver(store, each, from, to, now)
    return { isChanged: classes.length > 0 }
  },
} satisfies Actions<'orgteacher'>
