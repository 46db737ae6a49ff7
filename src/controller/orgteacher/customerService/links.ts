import { go, route } from '@/app/history'
import { getRole, type Tag } from '@/service/session/permissions'

/** Who holds a post, by its number in the file of questions. */
const postTags: Partial<Record<string, Tag[]>> = {
  1: ['boss_tag', 'ceo_tag'],
  2: ['guanli_tag'],
  3: ['jiaowu_tag'],
  4: ['jiaoxue_tag'],
  5: ['zs_trace_tag'],
  7: ['check_enroll'],
}

export const holdsOneOf = (posts: string[]) => getRole(posts.flatMap((post) => postTags[post] ?? []))

/** Where each kind of link leads; one that `hasGuide` shows its picture first. */
export const links: Partial<Record<string, { hasGuide?: true; open: () => Promise<void> }>> = {
  开课: { hasGuide: true, open: () => go('addCourse', { returnTo: route('my.jiaowuMain') }) },
  开班: {
    hasGuide: true,
    open: () => go('addClass', { newClassType: '常规班级', returnTo: route('my.jiaowuMain', { guideAddClass: true }) }),
  },
  录入学员: { hasGuide: true, open: () => go('stuInput', { customergo: true }) },
  缴费分班: { hasGuide: true, open: () => go('payEnroll') },
  添加老师: { hasGuide: true, open: () => go('TU121', { customergo: true }) },
  老师管理: { open: () => go('teachAdmin') },
  教学: { open: () => go('my.REteach') },
  班级考勤管理: { open: () => go('classAttendace') },
  课表: { open: () => go('my.TU12') },
}
