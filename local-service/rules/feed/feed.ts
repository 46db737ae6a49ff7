/** What the feed and the community hold, and who sees it. */

import { dateToStr, startOfDay } from '@/service/values/days'
import { type Context, Refused } from '../../context'
import type { Class, ClassMessage, Dynamic, Id, Like, OrgTeacher, Remark, Work } from '../../records'
import type { Store } from '../../store'
import { isManager } from '../staff/rights'

export type Post = Work | ClassMessage | Dynamic

export const hourOf = (store: Store, post: Post) =>
  'classhourId' in post ? store.classHours.get(post.classhourId) : undefined

export const classOf = (store: Store, post: Post) => store.classes.get(hourOf(store, post)?.classId)

const orgOf = (store: Store, post: Post) => ('orgId' in post ? post.orgId : classOf(store, post)?.orgId)

function tablesOf({ works, classMessages, dynamics }: Store, type?: number) {
  if (type === undefined) return [works, classMessages, dynamics]
  if (type === 2) return [classMessages]
  return type === 3 || type === 4 ? [dynamics] : [works]
}

/** An item of the feed or the community, and the caller's place in its institution. */
export function feedItem({ store, memberOf }: Context, id: Id, type?: number) {
  const [post] = tablesOf(store, type).flatMap((table): Post | Post[] => table.get(id) ?? [])
  const orgId = post && orgOf(store, post)
  if (!orgId) throw new Refused('该内容已被删除')
  return { post, member: memberOf(orgId) }
}

export const mayDelete = (member: OrgTeacher, post: Post) => post.orgTeacherId === member.id || isManager(member)

/** Its files stay: a post in the community may show them too. */
export function removePost(store: Store, { id }: Post): void {
  for (const table of [store.likes, store.remarks, store.recordShares]) {
    for (const each of table.filter(({ contentId }) => contentId === id)) table.remove(each.id)
  }
  for (const table of tablesOf(store)) table.remove(id)
}

export const isInCommunity = (post: Post) => 'isInCommunity' in post && post.isInCommunity

/** The student's works whose files a post in the community shows. */
export const sharedWork = (store: Store, post: Post) =>
  store.works.find(({ medias }) => medias.some((id) => post.medias.includes(id)))

/** A teacher can empty what was written on a lesson; then it is over. */
const holdsAnything = (post: Post) => !('classhourId' in post) || post.text.trim() || post.medias.length || post.audioId

/** All that an institution has published, the latest first. */
export const postsOf = (store: Store, orgId: Id): Post[] =>
  [...store.works.where('isDraft', false), ...store.classMessages, ...store.dynamics]
    .filter((post) => orgOf(store, post) === orgId && holdsAnything(post))
    .sort((a, b) => b.savedAt - a.savedAt || b.id - a.id)

const overseeingTags = ['jiaowu_all_tag', 'jiaowu_self_tag', 'check_enroll', 'zs_trace_tag', 'zs_class_tag']

const oversees = (member: OrgTeacher) => isManager(member) || overseeingTags.some((tag) => member.tags.includes(tag))

/** Those who only teach see what belongs to their own classes. */
export const followsClass = (member: OrgTeacher, { mainTeachId, pkTeachId, bxTeachId }: Class) =>
  oversees(member) || [mainTeachId, pkTeachId, ...bxTeachId].includes(member.id)

export function isShownTo(store: Store, member: OrgTeacher, post: Post): boolean {
  if (!oversees(member) && !member.tags.includes('jiaoxue_tag')) return false
  const ownClass = classOf(store, post)
  return !ownClass || post.orgTeacherId === member.id || followsClass(member, ownClass)
}

/** A period takes in the whole of its first and its last day. */
export function within(start: Date, end: Date): (post: Post) => boolean {
  const [first, last] = [startOfDay(start).getTime(), new Date(`${dateToStr(end)} 23:59:59.999`).getTime()]
  return ({ savedAt }) => first <= savedAt && savedAt <= last
}

export interface Reaction {
  post: Post
  given: Like | Remark
}

/** The likes and comments of others on a member's items that weren't cleared away, the latest first. */
export const reactionsFor = (store: Store, member: OrgTeacher): Reaction[] =>
  tablesOf(store)
    .flatMap((table): Post[] => table.filter(({ orgTeacherId }) => orgTeacherId === member.id))
    .filter((post) => orgOf(store, post) === member.orgId)
    .flatMap((post) =>
      [...store.likes.where('contentId', post.id), ...store.remarks.where('contentId', post.id)]
        .filter(({ orgTeacherId, isCleared }) => orgTeacherId !== member.id && !isCleared)
        .map((given) => ({ post, given })),
    )
    .sort(({ given: a }, { given: b }) => b.savedAt - a.savedAt || b.id - a.id)

export const newReactionsFor = (store: Store, member: OrgTeacher) =>
  reactionsFor(store, member).filter(({ given }) => !given.readBy.includes(member.id))

/** The caller's own place, named by its id. */
export function ownPlace({ store, memberOf }: Context, orgTeacherId: Id): OrgTeacher {
  const member = memberOf(store.orgTeachers.get(orgTeacherId)?.orgId)
  if (member.id !== orgTeacherId) throw new Refused('不能代替其他老师操作')
  return member
}
