/*
 * Manages the headquarters courses of a campus: the packs and their ports, preparing the campus's
 * copy of a course, searching, and who may view or distribute courseware. Most actions first
 * require a distributor, whereas naming the distributors takes a headmaster's tag. A port is taken
 * up by a teacher who may view courses of a pack, and setHeadquartersCourseInfo keeps that number
 * within the quota. The state of a course isn't stored but worked out by stateOf from the course
 * and the current time.
 */
import { type Actions, Refused } from '../../context'
import type { Id } from '../../records'
import { courseInfo, foundIn, lessonInfo, packCourse } from '../../rows/headquarters'
import { teachersOf } from '../../rules/staff/teachers'
import {
  campusCourse,
  campusCourses,
  coursesIn,
  headmasterTags,
  isExpired,
  lessonsIn,
  otherPortHolders,
  packOf,
  portHolders,
  requireDistributor,
  stateOf,
} from '../../rules/teaching/headquarters'
import { staffCard } from '../../rules/teaching/works'
import type { Store } from '../../store'

/** Milliseconds that it takes to prepare a campus's copy of a course. */
const preparation = 60_000

/**
 * Ignores case and outer spaces, so " Art" finds "Smart". An empty search finds every name.
 */
const matches = ({ name }: { name: string }, searchTxt: string) =>
  name.toLowerCase().includes(searchTxt.trim().toLowerCase())

/**
 * Refuses the whole list if one id isn't a working teacher of the organisation; an empty list
 * passes.
 */
function requireStaff(store: Store, orgId: Id, ids: Id[]) {
  const staff = teachersOf(store, { orgId, status: '在职老师' }).map(({ id }) => id)
  if (!ids.every((id) => staff.includes(id))) throw new Refused('所选老师已不在该机构')
}

export default {
  getIsHeadquarters({ orgId }, { store, memberOf }) {
    const member = memberOf(orgId)
    const { coursewareTeacherIds } = store.orgs.get(member.orgId)!
    return { result: coursewareTeacherIds !== undefined, grant: coursewareTeacherIds?.includes(member.id) ?? false }
  },

  getHeadquartersCoursePackList({ orgId }, context) {
    const { store, now } = context
    requireDistributor(context, orgId)
    return {
      adminTeacher: store.orgs.get(orgId)!.coursewareTeacherIds ?? [],
      coursePackList: store.coursePacks.where('orgId', orgId).map((pack) => ({
        coursePackId: pack.id,
        name: pack.name,
        usedPortNum: portHolders(store, coursesIn(store, pack)).length,
        totalPortNum: pack.totalPortNum,
        courseList: coursesIn(store, pack).map((course) => packCourse(store, course, now)),
      })),
    }
  },

  createHeadquartersCourse({ orgId, courseId }, context) {
    const { store, now } = context
    requireDistributor(context, orgId)
    const course = campusCourse(store, orgId, courseId)
    // Comes before the course is touched, so an expired one isn't prepared.
    if (isExpired(store, course, now)) throw new Refused('您的授权已到期！')
    // In other states the course is left alone, so asking again during preparation doesn't start
    // the minute anew.
    if (['未生成', '需更新'].includes(stateOf(course, now))) {
      Object.assign(course, { readyAt: now.getTime() + preparation, isOutdated: false })
    }
    // Worked out again, because readyAt may just have changed.
    return { result: stateOf(course, now) }
  },

  headquartersLessonSearch({ orgId, searchTxt, orgTeacherId }, context) {
    const { store } = context
    context.requireOwnPlace(orgTeacherId)
    requireDistributor(context, orgId)
    // Each lesson found also carries its course's name and the details from foundIn, since the
    // hits of several courses end up in one flat list.
    const lessonList = campusCourses(store, orgId).flatMap((course) =>
      lessonsIn(store, course)
        .filter((lesson) => matches(lesson, searchTxt))
        .map((lesson) => ({ ...lessonInfo(lesson), ...foundIn(store, course), courseName: course.name })),
    )
    return { lessonList }
  },

  headquartersCourseSearch({ orgId, searchTxt, orgTeacherId }, context) {
    const { store, now } = context
    context.requireOwnPlace(orgTeacherId)
    requireDistributor(context, orgId)
    const found = campusCourses(store, orgId).filter((course) => matches(course, searchTxt))
    return { courseList: found.map((course) => ({ ...packCourse(store, course, now), ...foundIn(store, course) })) }
  },

  setHeadquartersTeacher({ orgId, teacherIds }, { store, requireTag }) {
    requireTag(orgId, ...headmasterTags)
    const org = store.orgs.get(orgId)!
    // An empty list passes this check; only an organisation without any list is turned away.
    if (!org.coursewareTeacherIds) throw new Refused('您尚未使用总部系统。')
    requireStaff(store, orgId, teacherIds)
    // The list is replaced, not added to, so whoever is left out loses the right. Repeated ids are
    // kept once.
    org.coursewareTeacherIds = [...new Set(teacherIds)]
    return { result: true }
  },

  getTeachList({ orgId, type }, context) {
    const { store } = context
    requireDistributor(context, orgId)
    // The type narrows the kind of teacher; those who have left are not listed.
    const teachers = teachersOf(store, { orgId, kind: type, status: '在职老师' })
    return {
      teachList: teachers.map(({ id, name, aliasname }) => ({
        teacherId: id,
        name,
        aliasName: aliasname,
        portraitLink: staffCard(store, id).img,
      })),
    }
  },

  getHeadquartersCourseInfo({ orgId, courseId }, context) {
    requireDistributor(context, orgId)
    return courseInfo(context.store, campusCourse(context.store, orgId, courseId))
  },

  /** A pack that is over its quota already can still be given fewer viewers. */
  setHeadquartersCourseInfo(sent, context) {
    const { store } = context
    const { orgId } = requireDistributor(context, sent.orgId)
    const course = campusCourse(store, orgId, sent.headquartersCourseId)
    // The request has two forms: courseIds sets the linked courses and ends here, otherwise
    // teacherIds sets the viewers.
    if ('courseIds' in sent) {
      // An unknown id has no orgId, so it is refused like a course of another organisation.
      if (sent.courseIds.some((id) => store.courses.get(id)?.orgId !== orgId)) throw new Refused('所选课程不存在')
      course.linkedCourseIds = [...new Set(sent.courseIds)]
      return true
    }
    // If a teacher is sent twice, the last isAll counts.
    const viewers = new Map(sent.teacherIds.map(({ id, isAll }) => [id, isAll]))
    requireStaff(store, orgId, [...viewers.keys()])
    const pack = packOf(store, course)
    // The set counts a teacher once, even one who holds a port through another course and is also
    // a viewer here.
    const ports = new Set([...otherPortHolders(store, course), ...viewers.keys()]).size
    // With a quota of 5 and 3 ports in use, up to 5 pass. With 7 already in use, up to 7 pass and
    // 8 are refused. The ports in use must be counted before the new viewers are stored below.
    if (ports > Math.max(pack.totalPortNum, portHolders(store, coursesIn(store, pack)).length)) {
      throw new Refused('可查看的老师已达到总部系统端口限制数量，请联系总部购买或修改！')
    }
    course.viewers = Array.from(viewers, ([orgTeacherId, isAll]) => ({ orgTeacherId, isAll }))
    return true
  },
} satisfies Actions<'headquarters'>
