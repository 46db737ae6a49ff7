/*
 * Adds a teacher to an institution and reads its teachers in two ways: as rows that can be
 * searched and filtered, or as groups to select from. Both reads also bring the `KeyPosts` fields
 * beside their list.
 */
import * as v from 'valibot'
import type { Id } from '@/records/id'
import type { KeyPosts, OrgTeacherRow, TeacherGroup } from '@/records/orgTeacher'
import { reads, sets } from '../contract'
import { id, ids, orEmpty, text } from '../fields'

/**
 * In the search, `roleType` and `openTag` are required, so a caller without a filter sends "不限"
 * rather than leaving them out. `orderBy` and `courseId` may be missing.
 */
export default {
  '/orgteacher/orgaddteacherbyorgidandteacherid': sets<{ id: Id }, 'id'>(['teachers'])({
    orgId: id,
    teacherId: id,
    type: v.literal('注册机构'),
  }),
  '/orgteacher/getteacherbyorgidandteachername': reads<{ teacherInfoList: OrgTeacherRow[] } & KeyPosts>()({
    orgId: id,
    name: text,
    orderBy: v.optional(v.picklist(['姓名首字母正序', '姓名首字母倒序', '昵称首字母正序', '昵称首字母倒序'])),
    courseId: v.optional(orEmpty(id)),
    roleType: v.picklist(['不限', '全部权限', '管理权限', '教务权限', '教学权限', '招生权限']),
    openTag: v.picklist(['不限', '全部状态', '在职老师', '离职老师']),
  }),
  /** `type` is a kind of teacher, such as "教学老师"; those of `teacherIdList` come ticked. */
  '/orgteacher/orgteacherforselect': reads<{ teacherForSelectList: TeacherGroup[] } & KeyPosts>()({
    orgId: id,
    type: text,
    name: v.optional(text),
    teacherIdList: ids,
    deleteTeacherIdList: ids,
  }),
}
