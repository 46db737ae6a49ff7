/** Likes and comments, by staff and parents, on whatever was published. */

import { Refused } from '../../context'
import type { Author, Id, OrgTeacher } from '../../records'
import type { Store } from '../../store'

/**
 * Both ids must agree, including an absent one, so a staff member and a parent never pass for each
 * other.
 */
const isBy = (given: Author, { orgTeacherId, parentId }: Author) =>
  given.orgTeacherId === orgTeacherId && given.parentId === parentId

/** Nobody likes a thing twice. */
export function setLike(store: Store, contentId: Id, author: Author, isLove: boolean, now: Date): void {
  // Asking again for the state that already holds changes nothing, so a repeated request does no
  // harm.
  const given = store.likes.where('contentId', contentId).find((like) => isBy(like, author))
  if (given && !isLove) store.likes.remove(given.id)
  if (!given && isLove) store.likes.add({ contentId, ...author, savedAt: now.getTime(), readBy: [] })
}

interface Said {
  say: string
  audioId?: Id
  /** The comment that is answered. */
  remarkId?: Id
  /**
   * The longest text allowed, 200 unless the caller sets another limit.
   */
  max?: number
}

/** A member of the staff who comments has read what was said before. */
export function addRemark(store: Store, contentId: Id, author: Author, said: Said, now: Date): void {
  const { say, audioId, remarkId, max = 200 } = said
  const before = store.remarks.where('contentId', contentId)
  // Searched among this content's comments only, so a reply can't point to a comment on something
  // else.
  const answered = before.find(({ id }) => id === remarkId)
  if (remarkId !== undefined && !answered) throw new Refused('该评论已被删除')
  // A recording can stand without text.
  if (!say.trim() && !audioId) throw new Refused('评论内容不能为空')
  if (say.length > max) throw new Refused(`评论不能超过${max}字`)
  const reader = author.orgTeacherId
  // Changes the readBy lists of the stored comments in place. A parent has no orgTeacherId and
  // marks nothing.
  for (const { readBy } of before) if (reader && !readBy.includes(reader)) readBy.push(reader)
  // Keeps the answered author's ids rather than the comment's, so the reply still shows whom it
  // answers after that comment is removed.
  const replyTo = answered && { orgTeacherId: answered.orgTeacherId, parentId: answered.parentId }
  store.remarks.add({ contentId, ...author, replyTo, say, audioId, savedAt: now.getTime(), readBy: [] })
}

export function removeOwnRemark(store: Store, id: Id, member: OrgTeacher): void {
  const remark = store.remarks.get(id)
  if (!remark) throw new Refused('该评论已被删除')
  // A parent's comment carries no member's id, so it is refused here as well.
  if (remark.orgTeacherId !== member.id) throw new Refused('只能删除自己的评论')
  store.remarks.remove(id)
}
