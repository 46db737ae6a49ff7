/** How a teacher's rights and posts change. */

import type { Grant } from '@/records/orgTeacher'
import { type Context, Refused } from '../../context'
import type { Id, OrgTeacher } from '../../records'
import type { Store } from '../../store'
import { heldTags, managerTags } from './rights'

const headships = ['boss_tag', 'ceo_tag']
const postTags = [...headships, 'salesleader_tag', 'traceleader_tag']
const academic = ['jiaowu_all_tag', 'jiaowu_self_tag']
const studentScopes = ['check_enroll', 'zs_trace_tag', 'zs_class_tag']
const timetables = ['kb_all_tag', 'kb_class_tag']
const figures = ['analysis_tag', 'gl_finance_tag', 'salary_tag']
const teaching = ['jiaoxue_tag', 'change_classhour_tag', 'check_stu']
const ownChoices = ['attendance_tag', 'jx_kexiao_tag']
const basicManagement = ['guanli_tag', 'jiaowu_all_tag', ...teaching, ...studentScopes, 'kb_all_tag']
/** Only a headmaster gives or takes them. */
const guarded = ['guanli_tag', ...figures, 'jw_downloadwork_tag', 'zs_exportdata_tag']
/**
 * Leaves out jiaowu_self_tag and kb_class_tag, the other halves of the two either-or pairs, so
 * that a new head ends up with jiaowu_all_tag and kb_all_tag alone.
 */
const allRights = [...basicManagement, ...guarded, ...ownChoices]
/**
 * What switchTags accepts. Posts are missing because they change hands through movePost, and area
 * tags such as jiaowu_tag because heldTags derives them.
 */
const switchable = [...allRights, ...academic, ...timetables]

/** What is opened with a tag. */
const brings: Record<string, string[]> = {
  guanli_tag: basicManagement,
  jiaowu_all_tag: [...teaching, 'kb_all_tag'],
  jiaowu_self_tag: teaching,
  zs_class_tag: teaching,
}

/** Sub-rights, and the tags of which they need one. */
const sections: [rights: string[], needs: string[]][] = [
  [figures, ['guanli_tag']],
  [['jw_downloadwork_tag'], academic],
  [['change_classhour_tag', 'check_stu', ...ownChoices], ['jiaoxue_tag']],
  [['zs_exportdata_tag'], studentScopes],
  [timetables, ['guanli_tag', ...academic, 'jiaoxue_tag', ...studentScopes, ...postTags]],
]

const holds = ({ tags }: OrgTeacher, wanted: string[]) => wanted.some((tag) => tags.includes(tag))
export const isHead = (member: OrgTeacher) => holds(member, headships)

/**
 * Holds true for what the member has, derived areas included, and no key for the rest. It can't be
 * fed back into switchTags, which refuses area tags and posts.
 */
export const grantOf = (member: OrgTeacher): Grant => Object.fromEntries(heldTags(member).map((tag) => [tag, true]))

/** Of two scopes, all classes and one's own, the one that is opened closes the other. A sub-right goes with its section. */
function changedTags(before: string[], opened: string[], closed: string[]): string[] {
  // Opening either tag of a pair drops both from the old tags, and the opened one returns with the
  // next steps. With jiaowu_all_tag held and jiaowu_self_tag opened, only jiaowu_self_tag is left
  // of the pair.
  const replaced = [academic, timetables].filter((scopes) => scopes.some((tag) => opened.includes(tag))).flat()
  const kept = before.filter((tag) => !replaced.includes(tag) && [...postTags, ...switchable].includes(tag))
  // Closing is applied last, so it wins over what another tag brings: guanli_tag opened and
  // check_stu closed in one request leaves check_stu off.
  const tags = [...new Set([...kept, ...opened])].filter((tag) => !closed.includes(tag))
  // One pass is enough, because no tag that a section needs is itself a sub-right of another
  // section.
  const orphans = sections.flatMap(([rights, needs]) => (needs.some((tag) => tags.includes(tag)) ? [] : rights))
  return tags.filter((tag) => !orphans.includes(tag))
}

/** A teacher, dismissed or not, of an institution where the caller works. */
export function colleague({ store, memberOf }: Context, orgTeacherId: Id): OrgTeacher {
  const found = store.orgTeachers.get(orgTeacherId)
  if (!found) throw new Refused('该老师不存在')
  memberOf(found.orgId)
  return found
}

/** A teacher of an institution that the caller manages, and the caller's place there. */
export function managedTeacher(context: Context, orgTeacherId: Id, orgId?: Id) {
  const teacher = colleague(context, orgTeacherId)
  if (orgId !== undefined && teacher.orgId !== orgId) throw new Refused('该老师不存在')
  // The right is asked for in the teacher's institution, so being a manager elsewhere doesn't
  // help.
  return { teacher, manager: context.requireTag(teacher.orgId, ...managerTags) }
}

export function requireWorking({ isDismissed }: OrgTeacher): void {
  if (isDismissed) throw new Refused('该老师已离职')
}

export function switchTags(manager: OrgTeacher, teacher: OrgTeacher, grant: Grant): void {
  requireWorking(teacher)
  const asked = Object.keys(grant)
  if (asked.some((tag) => !switchable.includes(tag))) throw new Refused('该权限不能直接设置')
  // Switching off counts as well: asked has every key of the grant, whether its value is true or
  // false.
  if (!isHead(manager) && asked.some((tag) => guarded.includes(tag)))
    throw new Refused('仅校长和执行校长可以设置该权限')
  // Holds for any manager, another head included. Only attendance_tag and jx_kexiao_tag can be
  // switched for a head.
  if (isHead(teacher) && asked.some((tag) => !ownChoices.includes(tag)))
    throw new Refused('校长和执行校长的权限不可修改')

  const opened = asked.filter((tag) => grant[tag])
  const brought = opened.flatMap((tag) => brings[tag] ?? [])
  const tags = changedTags(
    teacher.tags,
    [...opened, ...brought],
    asked.filter((tag) => !grant[tag]),
  )
  // changedTags silently drops a sub-right whose section is closed. Opening check_stu without
  // jiaoxue_tag would thus seem to succeed, so it is refused before anything is assigned.
  if (opened.some((tag) => !tags.includes(tag))) throw new Refused('请先开启该权限所属的模块')
  teacher.tags = tags
}

/** The post leaves whoever had it. A headmaster has all rights, and a former one the basic ones of management. */
export function movePost(store: Store, post: string, to: OrgTeacher): void {
  const isHeadship = headships.includes(post)
  for (const holder of store.orgTeachers.where('orgId', to.orgId)) {
    if (holder === to || !holder.tags.includes(post)) continue
    holder.tags = changedTags(holder.tags, [], [post])
    // Who still has the other headship keeps the figures. This has to follow the removal of the
    // post, or isHead would still be true.
    if (isHeadship && !isHead(holder)) holder.tags = changedTags(holder.tags, [], figures)
  }
  to.tags = changedTags(to.tags, [post, ...(isHeadship ? allRights : ['check_enroll'])], [])
  // Holds the id of the user, not of the teacher or the place; cancellationObstacle compares it
  // with the caller's user id.
  if (post === 'boss_tag') store.orgs.get(to.orgId)!.headMasterId = store.teachers.get(to.teacherId)!.userId
}

export function dismiss(store: Store, manager: OrgTeacher, teacher: OrgTeacher): void {
  if (teacher === manager) throw new Refused('不能将自己设为离职')
  if (teacher.tags.includes('boss_tag')) throw new Refused('不能将校长设为离职')
  // Past this check, a teacher with a post can only be facing a head, so the posts handed on below
  // go to a head.
  if (!isHead(manager) && holds(teacher, ['guanli_tag', ...postTags])) {
    throw new Refused('仅校长和执行校长可以将该老师设为离职')
  }
  // The manager takes over the posts, so that none is left with a dismissed teacher: a headmaster
  // who dismisses the holder of ceo_tag has both headships afterwards.
  for (const post of postTags) if (teacher.tags.includes(post)) movePost(store, post, manager)
  store.orgTeachers.add({ ...teacher, tags: [], isDismissed: true })
}

const areaNames = { guanli_tag: '管理权限', jiaowu_tag: '教务权限', jiaoxue_tag: '教学权限', zhaosheng_tag: '招生权限' }

/**
 * Asks heldTags because jiaowu_tag and zhaosheng_tag are derived from narrower rights. The names
 * come in the order of areaNames.
 */
export const roleNames = (member: OrgTeacher): string[] =>
  Object.entries(areaNames).flatMap(([tag, name]) => (heldTags(member).includes(tag) ? name : []))
