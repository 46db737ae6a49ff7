import type { Id } from '@/records/id'
import type { KeyPosts } from '@/records/orgTeacher'
import { isSame } from '@/service/text/listHelpers'

/** Each has one holder in an institution. */
export const keyPosts = [
  { tag: 'boss_tag', name: '校长', holder: 'xiaoZhangId' },
  { tag: 'ceo_tag', name: '执行校长', holder: 'zhiXingXiaoZhangId' },
  { tag: 'salesleader_tag', name: '招生转化主管', holder: 'zhaoShengZhuanHuaZhuGuanId' },
  { tag: 'traceleader_tag', name: '跟踪回访主管', holder: 'genZhongHuiFangZhuGuanId' },
] as const

export type KeyPost = (typeof keyPosts)[number]

/** The key posts that a teacher holds, by name. */
export const postsOf = (holders: Partial<KeyPosts>, orgTeacherId: Id): string[] =>
  keyPosts.filter(({ holder }) => holders[holder] && isSame(holders[holder], orgTeacherId)).map(({ name }) => name)
