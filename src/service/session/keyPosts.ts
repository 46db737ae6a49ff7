import type { Id } from '@/records/id'
import type { KeyPosts } from '@/records/orgTeacher'
import { isSame } from '@/service/text/listHelpers'

const postNames: Record<keyof KeyPosts, string> = {
  xiaoZhangId: '校长',
  zhiXingXiaoZhangId: '执行校长',
  zhaoShengZhuanHuaZhuGuanId: '招生转化主管',
  genZhongHuiFangZhuGuanId: '跟踪回访主管',
}

/** The key posts that a teacher holds, by name. */
export const postsOf = (holders: Partial<KeyPosts>, orgTeacherId: Id): string[] =>
  (Object.keys(postNames) as (keyof KeyPosts)[])
    .filter((post) => holders[post] && isSame(holders[post], orgTeacherId))
    .map((post) => postNames[post])
