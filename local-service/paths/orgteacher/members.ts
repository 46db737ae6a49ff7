/*
 * Takes founders into their institution and lists its teachers, once as full rows and once as a
 * chooser grouped by letter. Both lists start from memberOf, ask teachersOf for the matching
 * teachers, shape the rows and add the key posts. The orgId used for the queries is the one of the
 * membership found, not the one sent.
 */
import { type Actions, Refused } from '../../context'
import type { OrgTeacher } from '../../records'
import { teacherRow } from '../../rows/teachers'
import { joinWithAllRights } from '../../rules/staff/members'
import { keyPosts, teachersOf } from '../../rules/staff/teachers'
import { byLetter } from '../../rules/values/letters'
import type { Store } from '../../store'

/**
 * The portrait belongs to the teacher record, not to the membership; without either the result is
 * an empty string.
 */
const portraitOf = ({ teachers }: Store, { teacherId }: OrgTeacher) => teachers.get(teacherId)?.portraitLink ?? ''

export default {
  /** Whoever registered an institution joins it as its headmaster. */
  orgaddteacherbyorgidandteacherid({ orgId, teacherId }, { store, user, teacher }) {
    const org = store.orgs.get(orgId)
    // Founders can bring in only their own teacher record, not that of somebody else.
    if (org?.headMasterId !== user.id || teacher?.id !== teacherId) {
      throw new Refused('只有机构的创建者可以直接加入')
    }
    return { id: joinWithAllRights(store, org.id, teacher).id }
  },

  getteacherbyorgidandteachername({ orgId, name, orderBy, courseId, roleType, openTag }, { store, memberOf, now }) {
    const { orgId: own } = memberOf(orgId)
    // Any other openTag means no limit by status, so teachers in service and those who left come
    // together.
    const status = openTag === '在职老师' || openTag === '离职老师' ? openTag : undefined
    // Only main teachers of the course's classes count. No courseId gives undefined, which lets
    // everybody through below, whereas a course without classes gives an empty list and lets
    // nobody through.
    const ofCourse = courseId
      ? store.classes.where('courseId', courseId).map(({ mainTeachId }) => mainTeachId)
      : undefined
    const found = teachersOf(store, { orgId: own, kind: roleType, status, text: name }).filter(
      ({ id }) => ofCourse?.includes(id) ?? true,
    )
    // orderBy is one text holding key and direction: 昵称倒序 sorts by alias and then reverses, so the
    // reversal must come second. Without 昵称 it reverses the order of teachersOf. Both work in
    // place on the new array that filter made.
    if (orderBy?.startsWith('昵称')) found.sort((a, b) => a.aliasname.localeCompare(b.aliasname, 'zh-CN'))
    if (orderBy?.endsWith('倒序')) found.reverse()
    return { teacherInfoList: found.map((teacher) => teacherRow(store, teacher, now)), ...keyPosts(store, own) }
  },

  orgteacherforselect({ orgId, type, name, teacherIdList, deleteTeacherIdList }, { store, memberOf }) {
    const { orgId: own } = memberOf(orgId)
    // Ticked teachers stay in the list with a mark, while excluded ones vanish from it, even if
    // they are ticked as well.
    const ticked = new Set(teacherIdList)
    const excluded = new Set(deleteTeacherIdList)
    // Only 所有老师 brings in those who left; every other type is limited to teachers in service.
    const status = type === '所有老师' ? undefined : '在职老师'
    const rows = teachersOf(store, { orgId: own, kind: type, status, text: name })
      .filter(({ id }) => !excluded.has(id))
      .map((teacher) => ({
        teacherId: teacher.id,
        name: teacher.name,
        aliasName: teacher.aliasname,
        phone: teacher.phone,
        portraitLink: portraitOf(store, teacher),
        hasChecked: ticked.has(teacher.id),
      }))
    const groups = byLetter(rows, (row) => row.name)
    const teacherForSelectList = groups.map(([tag, teacherBriefInfoList]) => ({ tag, teacherBriefInfoList }))
    return { teacherForSelectList, ...keyPosts(store, own) }
  },
} satisfies Actions<'orgteacher'>
