import { go } from '@/app/history'
import type { NoticeCategory } from '@/records/noticeCategory'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { runState } from '@/service/session/runState'
import { setMyIsNew } from './shell'

/** A right that an institution gives to a teacher. */
export type Tag =
  | 'boss_tag'
  | 'ceo_tag'
  | 'guanli_tag'
  | 'analysis_tag'
  | 'gl_finance_tag'
  | 'salary_tag'
  | 'jiaowu_tag'
  | 'jiaowu_all_tag'
  | 'jiaowu_self_tag'
  | 'jw_downloadwork_tag'
  | 'jiaoxue_tag'
  | 'attendance_tag'
  | 'change_classhour_tag'
  | 'check_stu'
  | 'jx_kexiao_tag'
  | 'salesleader_tag'
  | 'traceleader_tag'
  | 'zhaosheng_tag'
  | 'check_enroll'
  | 'zs_trace_tag'
  | 'zs_class_tag'
  | 'zs_exportdata_tag'
  | 'kebiao_tag'
  | 'kb_all_tag'
  | 'kb_class_tag'

const isHeld = (tag: Tag) => !!getLogin.roleList && !!getLogin.roleList[tag]

/** Whether the teacher holds one of the tags. */
export const getRole = (tags: readonly Tag[]) => tags.some(isHeld)

/** Whether the teacher holds all of the tags. */
export const getRoleAnd = (tags: readonly Tag[]) => tags.every(isHeld)

/** Whether the teacher holds none of the tags. */
export const getNoRoleAnd = (tags: readonly Tag[]) => !tags.some(isHeld)

/** Whether the recruitment tab shows the teacher anything. */
export const seesRecruitment = () =>
  getRole(['boss_tag', 'ceo_tag', 'guanli_tag', 'zs_trace_tag', 'check_enroll', 'zs_class_tag'])

/** Loads anew what the teacher may see and do in the current institution. */
export async function loadGrant(options?: { quiet: boolean }) {
  const { orgTeacherId } = getLogin
  const reply = await req('/grant/getbyorgteacherid', { orgTeacherId }, options)
  // The rights of an institution that was left meanwhile aren't those of the next one.
  if (getLogin.orgTeacherId === orgTeacherId) getLogin.roleList = reply.grant ?? ''
  return reply
}

function landingState() {
  if (getRole(['boss_tag', 'ceo_tag', 'guanli_tag'])) return 'my.homePage'
  if (getRole(['jiaowu_all_tag'])) return 'my.TU12'
  if (getRole(['jiaoxue_tag'])) return 'my.REteach'
  if (getRole(['zs_trace_tag', 'check_enroll'])) return 'my.enrollHome'
  return 'my.homePage'
}

/** Opens the tab that suits the teacher's rights. */
export const loginJumpTo = () => go(landingState())

/** Categories that only these rights show. */
const categoryTags: Readonly<Partial<Record<string, readonly Tag[]>>> = {
  考勤提醒: ['guanli_tag', 'jiaoxue_tag', 'jiaowu_all_tag'],
  家长请假: ['jiaowu_tag', 'jiaoxue_tag', 'jiaowu_all_tag', 'jiaowu_self_tag'],
  费用预警: ['guanli_tag', 'jiaoxue_tag', 'zs_trace_tag', 'check_enroll'],
  线上预约: ['zs_trace_tag', 'check_enroll'],
}

/** The message categories as `getTips` last loaded them. */
export const tips = runState(() => ({ newNotices: null as NoticeCategory[] | null }))

/** Loads the message categories that concern the teacher; gives the number of new messages in them. */
export async function getTips(options?: { quiet: boolean }): Promise<number> {
  const hidden = Object.keys(categoryTags).filter((category) => getNoRoleAnd(categoryTags[category]!))
  const { orgId } = getLogin
  const { newNotices, orgIsNewNotices } = await req('/organization/tips', { orgId }, options)
  const shown = newNotices.filter(({ type }) => !hidden.includes(type))
  if (getLogin.orgId === orgId) {
    tips.newNotices = shown
    setMyIsNew(orgIsNewNotices)
  }
  return shown.reduce((sum, { num }) => sum + (num ?? 0), 0)
}

/** The posts by the numbers that the older screens give them. */
const postTags = {
  1: ['boss_tag', 'ceo_tag'],
  2: ['guanli_tag'],
  3: ['jiaowu_tag'],
  4: ['jiaoxue_tag'],
  5: ['zs_trace_tag'],
} as const

export const getTeacherRole = {
  /** Loads the grant anew; whether the teacher holds one of the posts. */
  async get(codes: readonly (keyof typeof postTags)[]): Promise<boolean> {
    await loadGrant()
    return getRole(codes.flatMap((code) => postTags[code]))
  },
}
