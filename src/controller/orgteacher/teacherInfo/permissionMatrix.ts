/*
 * Decides for each right of a teacher whether the viewer finds its switch free, locked or hidden,
 * and whether a dismissal is offered. The sections hold the layout and the tags; the matrix first
 * sums up both people in a few flags, then answers for single tags from those. Nothing is stored
 * or sent: the flags are fixed when the matrix is built, so a changed grant needs a new one.
 */
import type { Grant } from '@/records/orgTeacher'
import { keyPosts } from '@/service/session/keyPosts'
import type { Tag } from '@/service/session/permissions'

interface Section {
  heading: string
  /** The switch on the heading's line. */
  tag?: Tag
  /** The posts that are named beside the heading. */
  posts?: Tag[]
  rows: [label: string, tag: Tag][]
}

/**
 * These groups are used both as a whole and joined with others in the rules below, so adding a tag
 * to one changes several switches at once.
 */
const heads: Tag[] = ['boss_tag', 'ceo_tag']
const supervisors: Tag[] = ['salesleader_tag', 'traceleader_tag']
const academic: Tag[] = ['jiaowu_all_tag', 'jiaowu_self_tag']
const studentScopes: Tag[] = ['check_enroll', 'zs_trace_tag', 'zs_class_tag']
const timetables: Tag[] = ['kb_all_tag', 'kb_class_tag']

/**
 * A tag added here also needs a case in stateOf, or its switch stays hidden.
 */
export const sections: Section[] = [
  {
    heading: '管理权限（管理统计）',
    tag: 'guanli_tag',
    posts: heads,
    rows: [
      ['运营数据', 'analysis_tag'],
      ['财务数据', 'gl_finance_tag'],
      ['薪酬管理', 'salary_tag'],
    ],
  },
  {
    heading: '教务权限（教务模块）',
    rows: [
      ['机构所有班级', 'jiaowu_all_tag'],
      ['仅限任课班级', 'jiaowu_self_tag'],
      ['作品下载', 'jw_downloadwork_tag'],
    ],
  },
  {
    heading: '教学权限（教学模块）',
    tag: 'jiaoxue_tag',
    rows: [
      ['缺勤判定（请假/旷课）', 'attendance_tag'],
      ['单个课时中临时加课、调课、预约试课', 'change_classhour_tag'],
      ['查看任课班级学员信息', 'check_stu'],
      ['查看个人课时统计', 'jx_kexiao_tag'],
    ],
  },
  {
    heading: '招生权限（招生模块）',
    posts: supervisors,
    rows: [
      ['机构所有学员', 'check_enroll'],
      ['分配跟进的学员（学员的招生老师）', 'zs_trace_tag'],
      ['主课班级的学员（班级的主课老师）', 'zs_class_tag'],
      ['导出数据', 'zs_exportdata_tag'],
    ],
  },
  {
    heading: '公共权限（课表模块）',
    rows: [
      ['机构所有班级', 'kb_all_tag'],
      ['仅限任课班级', 'kb_class_tag'],
    ],
  },
]

/** The names of those among the posts that a grant holds. */
export const postNames = (grant: Grant, posts: Tag[] = []) =>
  keyPosts
    .filter(({ tag }) => posts.includes(tag) && grant[tag])
    .map(({ name }) => name)
    .join('、')

export interface Standing {
  viewed: Grant
  viewer: Grant
  isDismissed: boolean
  /** The viewer looks at themself. */
  isOwn: boolean
}

/**
 * A locked switch is shown but can't be turned, and a hidden one isn't offered at all.
 */
type SwitchState = 'free' | 'locked' | 'hidden'

/** What a viewer is offered of a teacher's rights. Whether a change is allowed is for the service to say. */
export function permissionMatrix({ viewed, viewer, isDismissed, isOwn }: Standing) {
  // Looks at the teacher's grant, never at the viewer's, and is true if one of the tags is held.
  const holds = (...tags: Tag[]) => tags.some((tag) => viewed[tag])
  const byHead = heads.some((tag) => viewer[tag])
  // Heads are left out, so a viewer with both boss_tag and guanli_tag isn't held to the stricter
  // rules for managers.
  const byManager = !byHead && !!viewer.guanli_tag

  const isHead = holds(...heads)
  const manages = isHead || holds('guanli_tag')
  const isAcademic = holds(...academic)
  // A supervisor without academic or teaching rights has the student scopes locked. For
  // salesleader_tag with check_enroll they are locked; with jiaoxue_tag added they become free.
  const isOnlySupervisor = holds(...supervisors) && !isAcademic && !holds('jiaoxue_tag')
  // The timetable rights don't count as an area, as they depend on having one.
  const hasNoArea = !manages && !holds(...academic, 'jiaoxue_tag', ...supervisors, ...studentScopes)
  // Being dismissed isn't enough: a dismissed teacher who still holds an area isn't locked by this
  // flag.
  const hasLeft = hasNoArea && isDismissed
  // These rights can't do without the teaching right, so it is locked as included. zs_class_tag is
  // here because it covers the students of classes that the teacher gives.
  const mustTeach = manages || isAcademic || holds('zs_class_tag')
  /** Comes with the teacher's other rights. */
  function isIncluded(tag: Tag): boolean {
    // A manager has all of these through the management right, so switching them singly would
    // change nothing.
    if ([...academic, ...studentScopes, ...timetables].includes(tag)) return manages
    return mustTeach && ['jiaoxue_tag', 'change_classhour_tag', 'check_stu'].includes(tag)
  }
  const lockedIf = (isLocked: boolean) => (isLocked ? 'locked' : 'free')

  function stateOf(tag: Tag): SwitchState {
    switch (tag) {
      case 'guanli_tag':
        // Locked for a head, whose post outweighs it, and for a viewer who is a mere manager and
        // so can't appoint others.
        return lockedIf(isHead || byManager || hasLeft)
      case 'analysis_tag':
      case 'gl_finance_tag':
      case 'salary_tag':
        // Managers see these on their own page if they hold them, and can't turn them. On
        // another's page they aren't shown, even if both hold them.
        if (byManager) return isOwn && viewer[tag] ? 'locked' : 'hidden'
        // For other viewers they follow the heading's switch: hidden while it is off, and locked
        // for a head.
        return holds('guanli_tag') ? lockedIf(isHead) : 'hidden'
      case 'jiaowu_all_tag':
      case 'jiaowu_self_tag':
        return lockedIf(isIncluded(tag) || hasLeft)
      case 'jw_downloadwork_tag':
        // Extends an academic right, so it is locked without one. The management right alone
        // doesn't unlock it.
        return lockedIf(!isAcademic || isHead || byManager)
      case 'jiaoxue_tag':
        return lockedIf(isIncluded(tag) || hasLeft)
      case 'attendance_tag':
      case 'jx_kexiao_tag':
        // Never locked: these two don't come with another right, unlike the two below, which are
        // locked as soon as the teaching right is a must.
        return holds('jiaoxue_tag') ? 'free' : 'hidden'
      case 'change_classhour_tag':
      case 'check_stu':
        return holds('jiaoxue_tag') ? lockedIf(isIncluded(tag)) : 'hidden'
      case 'check_enroll':
      case 'zs_trace_tag':
      case 'zs_class_tag':
        return lockedIf(isIncluded(tag) || isOnlySupervisor || hasLeft)
      case 'zs_exportdata_tag':
        // Needs a student scope. A teacher with jiaowu_self_tag and zs_trace_tag shows the last
        // condition: free for a viewer with ceo_tag, locked for one without any right.
        return lockedIf(!holds(...studentScopes) || isHead || byManager || (isAcademic && !manages && !byHead))
      case 'kb_all_tag':
      case 'kb_class_tag':
        // Free once there is some area of work, and locked again for managers, who have both
        // anyway.
        return lockedIf(isIncluded(tag) || hasNoArea)
      default:
        return 'hidden'
    }
  }

  // Goes from the highest post down, so boss_tag decides before ceo_tag. A manager is refused for
  // anyone who manages or supervises, which covers their own page too, as they hold guanli_tag
  // themselves. Other viewers do get the offer.
  function offersDismissal() {
    if (viewer.boss_tag) return !isOwn
    if (viewer.ceo_tag) return !isOwn && !holds('boss_tag')
    return !byManager || !(manages || holds(...supervisors))
  }

  return { stateOf, isIncluded, offersDismissal: offersDismissal(), isLockedByPost: holds('ceo_tag', ...supervisors) }
}
