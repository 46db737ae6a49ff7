/*
 * Lets staff write notices to teachers and to students' parents, and follow up who has read them.
 * The first methods supply the recipients to choose from, whole or filtered by class, age and
 * state; sendToTeacAndStu checks the choice and sends; the last ones show the sender's notices and
 * their readers. The methods that choose, send or list first call senderOf for the caller's place
 * in the institution. Teachers and students are answered in the same grouped form throughout.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import type { Enrollment, Id } from '../../records'
import { sentNoticeRow, studentGroups, teacherGroups } from '../../rows/notices'
import { isTaughtBy } from '../../rules/classes/classes'
import { placesIn } from '../../rules/classes/classStudents'
import { familiesOf, ownNotice, senderOf, sendNotice, teacherCopiesOf } from '../../rules/notices/notices'
import { teachersOf } from '../../rules/staff/teachers'
import { isOfAge } from '../../rules/students/studentLists'
import { enrollmentIn } from '../../rules/students/students'
import { storedMediaIds } from '../../rules/teaching/teaching'
import type { Store } from '../../store'

/**
 * Turns the page's filter words into enrollment states; 全部 has none, which FilterStudentList takes
 * as any state.
 */
const states = { 全部: undefined, 待跟进: '潜在', 在读学员: '在读', 流失学员: '流失' } as const

const staffOf = (store: Store, orgId: Id) => teachersOf(store, { orgId, status: '在职老师' })

/** The students who have a parent to write to. */
const reachableIn = (store: Store, orgId: Id) =>
  store.enrollments.where('orgId', orgId).filter(({ id }) => store.parents.where('enrollId', id).length)

const classesAmong = (store: Store, orgId: Id, classIds: Id[]) =>
  store.classes.where('orgId', orgId).filter(({ id }) => classIds.includes(id))

export default {
  getSendSotificationList({ orgId }, context) {
    senderOf(context, orgId)
    const { store } = context
    const today = dateToStr(context.now)
    // Classes that ended before today are left out, but a course stays in the list even when no
    // class of it remains.
    const classAndCourse = store.courses.where('orgId', orgId).map(({ id: courseId, name: courseName }) => ({
      courseId,
      courseName,
      notificationGetClass: store.classes
        .where('courseId', courseId)
        .filter(({ endDate }) => endDate >= today)
        .map(({ id, name }) => ({ classId: id, className: name, hasStudent: placesIn(store, id, today).length > 0 })),
    }))
    const teachers = teacherGroups(store, staffOf(store, orgId))
    return { classAndCourse, ...teachers, ...studentGroups(store, reachableIn(store, orgId), today) }
  },

  FilterTeacherList({ orgId, classId }, context) {
    senderOf(context, orgId)
    const { store } = context
    // Without class ids no class is found and so no teacher is returned, unlike in
    // FilterStudentList, where an empty list means no class filter.
    const classes = classesAmong(store, orgId, classId)
    return teacherGroups(
      store,
      staffOf(store, orgId).filter((member) => classes.some((each) => isTaughtBy(each, member))),
    )
  },

  FilterStudentList({ orgId, classId, minage, maxage, stuStatus }, context) {
    senderOf(context, orgId)
    const { store } = context
    const today = dateToStr(context.now)
    const places = classesAmong(store, orgId, classId).flatMap(({ id }) => placesIn(store, id, today))
    // A student with places in two of the classes is held once, so the list below has no doubles.
    const inClasses = new Set(places.map(({ enrollId }) => enrollId))
    // For 全部 the student's state is compared with itself and always fits. Ages 6 and 12 are passed
    // on as the range 6-12.
    const isWanted = (student: Enrollment) =>
      student.state === (states[stuStatus] ?? student.state) &&
      (!classId.length || inClasses.has(student.id)) &&
      isOfAge(store, student, `${minage}-${maxage}`, today)
    return studentGroups(store, reachableIn(store, orgId).filter(isWanted), today)
  },

  sendToTeacAndStu({ orgTeacherId, article, subject, teacherList, stuList, medias, links }, context) {
    const { store } = context
    const named = store.orgTeachers.get(orgTeacherId)
    // The institution comes from the named place, and the caller's own place there has to be that
    // very one. This keeps a teacher from sending under a colleague's name.
    if (!named || senderOf(context, named.orgId).id !== named.id) throw new Refused('不能代替其他老师发送通知')
    const { id: senderId, orgId } = named
    if (!article.trim()) throw new Refused('请编辑发布内容')
    if (!teacherList.length && !stuList.length) throw new Refused('请选择发布对象')
    const staff = staffOf(store, orgId).map(({ id }) => id)
    // One teacher who is no longer on the staff refuses the whole notice, so it never goes out to
    // just some of those chosen.
    if (!teacherList.every((id) => staff.includes(id))) throw new Refused('所选老师已不在本机构')
    // The request holds student ids, while the notice is addressed to enrollments, so each is
    // translated within this institution.
    const enrollIds = stuList.map((stuId) => enrollmentIn(store, orgId, stuId).id)
    const mediaIds = storedMediaIds(store, orgId, medias)
    sendNotice(context, { orgId, senderId, subject, article, links, mediaIds }, { teacherIds: teacherList, enrollIds })
    return { result: true }
  },

  getSendMail({ orgId, page, num }, context) {
    const { store } = context
    // Notices sent at the same moment are ordered by id, the higher first, so the pages stay
    // consistent. toSorted leaves the array from the store as it is.
    const sent = store.notices
      .where('senderId', senderOf(context, orgId).id)
      .toSorted((a, b) => b.sentAt - a.sentAt || b.id - a.id)
    const shown = sent.slice((page - 1) * num, page * num)
    return { mailDetailList: shown.map((notice) => sentNoticeRow(store, notice)), totalNum: sent.length }
  },

  getRecNotificationList({ orgId, id }, context) {
    const { store } = context
    const notice = ownNotice(context, orgId, id)
    // The recipients are looked up by id and not through staffOf, so a teacher who has left since
    // still shows. hasSee travels along on a copy of the record into the grouping.
    const teachers = teacherCopiesOf(store, notice).map(({ orgTeacherId, isRead }) => ({
      ...store.orgTeachers.get(orgTeacherId)!,
      hasSee: isRead,
    }))
    const students = familiesOf(store, notice).map(({ enrollId, isRead }) => ({
      ...store.enrollments.get(enrollId)!,
      hasSee: isRead,
    }))
    return { ...teacherGroups(store, teachers), ...studentGroups(store, students, dateToStr(context.now)) }
  },
} satisfies Actions<'notification'>
