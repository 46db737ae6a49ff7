import type { Author, Id, OrgTeacher } from '../records'
import { mediaItemsOf } from '../rules/teaching/teaching'
import { staffCard } from '../rules/teaching/works'
import type { Store } from '../store'

export const nameOf = (store: Store, { orgTeacherId, parentId }: Author = {}) =>
  store.parents.get(parentId)?.name ?? staffCard(store, orgTeacherId).name

/** The numbers of a record's likes and comments, and whether the viewer has comments of others still to read. */
export function responseCounts(store: Store, contentId: Id, viewer: OrgTeacher) {
  const remarks = store.remarks.where('contentId', contentId)
  return {
    giveNum: store.likes.where('contentId', contentId).length,
    newNum: remarks.length,
    isNew: remarks.some(({ orgTeacherId, readBy }) => orgTeacherId !== viewer.id && !readBy.includes(viewer.id)),
  }
}

/** A record's likes and comments as the feed shows them to a member of the staff. */
export function responses(store: Store, contentId: Id, viewer: OrgTeacher) {
  const likes = store.likes.where('contentId', contentId)
  return {
    isLove: likes.some(({ orgTeacherId }) => orgTeacherId === viewer.id),
    loves: likes.map((like) => nameOf(store, like)),
    myName: staffCard(store, viewer.id).name,
    othersRemarks: store.remarks.where('contentId', contentId).map((remark) => ({
      id: remark.id,
      name: nameOf(store, remark),
      replyName: nameOf(store, remark.replyTo),
      say: remark.say,
      audio: mediaItemsOf(store, remark.audioId ? [remark.audioId] : []).at(0),
      isSelf: remark.orgTeacherId === viewer.id,
    })),
  }
}
