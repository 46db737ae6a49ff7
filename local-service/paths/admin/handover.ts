/*
 * Shows what each teacher still looks after and hands chosen students and classes to a colleague.
 * The lists and the handover itself draw on the same followedBy and classesOf, so what can be
 * chosen is what was shown. Apart from the first list, which needs a manager's tag, the teachers
 * are looked up with managedTeacher, which is given the caller's context.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { classRow, slotLines } from '../../rows/classes'
import { personOf } from '../../rows/teachers'
import { managedTeacher } from '../../rules/staff/grants'
import {
  checkReceiver,
  chosenOf,
  classesOf,
  followedBy,
  handClassOver,
  handStudentOver,
  teachTypeIn,
} from '../../rules/staff/handover'
import { managerTags } from '../../rules/staff/rights'
import { teachersOf } from '../../rules/staff/teachers'
import { ageOn } from '../../rules/students/birthdays'
import { studyingPlaces } from '../../rules/students/followUp'

export default {
  getHandoverTeachList({ orgId }, { store, requireTag, now }) {
    requireTag(orgId, ...managerTags)
    const teachList = teachersOf(store, { orgId }).map((member) => {
      const { id, name, aliasname, isDismissed } = member
      // The labels add up: a teacher who has left may still have students and classes, and then
      // carries all three.
      const state = [
        ...(isDismissed ? ['已离职'] : []),
        ...(followedBy(store, member).length ? ['有学员'] : []),
        ...(classesOf(store, member, now).current.length ? ['有班级'] : []),
      ]
      return { id, name, aliasname, portraitLink: personOf(store, member).portraitLink, state }
    })
    return { teachList }
  },

  getTeachUnderStuList({ orgId, teachId }, context) {
    const { store } = context
    const today = dateToStr(context.now)
    const stus = followedBy(store, managedTeacher(context, teachId, orgId).teacher).map(({ id, stuId }) => {
      const { name, aliasname, birthday, portraitLink } = store.students.get(stuId)!
      // Only the places being studied today give class names; a student without one gets an empty
      // list.
      const classNames = studyingPlaces(store, id, today).map(({ classId }) => store.classes.get(classId)!.name)
      return { stuId, stuName: name, stuAliasname: aliasname, stuAge: ageOn(birthday, today), portraitLink, classNames }
    })
    return { stus }
  },

  getTeachUnderClassList({ orgId, teachId }, context) {
    const { store, now } = context
    const { teacher } = managedTeacher(context, teachId, orgId)
    // Only current classes are listed, and handoverTeach picks from the same selection.
    const classList = classesOf(store, teacher, now).current.map((each) => {
      const { id, name, imgUrl, age } = classRow(store, each, dateToStr(now))
      const classTime = slotLines(each).join(' | ')
      // teachTypeIn counts from 1 and the array from 0, hence the subtraction.
      const teacherType = ['主课老师', '助教老师', '备选老师'][teachTypeIn(each, teacher) - 1]
      return { classId: id, className: name, classLogo: imgUrl, classAge: `${age}岁`, teacherType, classTime }
    })
    return { classList }
  },

  handoverTeach({ orgId, teachId, handoverTeachId, stusId, classsId }, context) {
    const { store, now } = context
    // Giver and receiver are both looked up within the same organization, so neither id can point
    // outside what the caller may manage there.
    const [from, to] = [teachId, handoverTeachId].map((id) => managedTeacher(context, id, orgId).teacher)
    checkReceiver(to, from)
    // Students and classes are both picked, and an empty choice refused, before anything is
    // changed. Keep the loops last, or a refusal could leave half a handover behind.
    const students = chosenOf(followedBy(store, from), stusId, ({ stuId }) => stuId)
    const classes = chosenOf(classesOf(store, from, now).current, classsId, ({ id }) => id)
    if (!students.length && !classes.length) throw new Refused('没有需要交接的学员和班级')
    for (const each of students) handStudentOver(store, each, to)
    for (const each of classes) handClassOver(store, each, from, to, now)
    return true
  },
} satisfies Actions<'admin'>
