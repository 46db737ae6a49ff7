/*
 * Shares a published piece of content and later gives out the public id of that share. Both
 * requests go through shared, which finds the record and its institution and checks the
 * membership. getREShare has to come first, as getRESharePublicId refuses content without a share.
 */
import type { ReceivedOf } from '#contracts/index'
import { type Actions, type Context, Refused } from '../context'
import type { Id } from '../records'
import { studentOf } from '../rules/teaching/works'
import type { Store } from '../store'

type Key = ReceivedOf<'/userShareLink/getREShare'>

function publishedRecord(store: Store, key: Key): { id: Id; classhourId?: Id; orgId?: Id } | undefined {
  // A key comes in two shapes: by class hour, for its message or one student's finished work, or
  // by type and content id.
  if ('classhourId' in key) {
    if (key.isHomework) return store.classMessages.where('classhourId', key.classhourId)[0]
    return store.works
      .where('classhourId', key.classhourId)
      .find((work) => !work.isDraft && studentOf(store, work).id === key.stuId)
  }
  if (key.type === 2) return store.classMessages.get(key.contentId)
  if (key.type === 3 || key.type === 4) return store.dynamics.get(key.contentId)
  if (key.type === 8) {
    const handIn = store.handIns.get(key.contentId)
    return handIn && { id: handIn.id, classhourId: store.homework.get(handIn.homeworkId)?.classhourId }
  }
  const work = store.works.get(key.contentId)
  return work?.isDraft ? undefined : work
}

/** The record that a member of its institution shares, and its share where it has one. */
function shared({ store, memberOf }: Context, key: Key) {
  const record = publishedRecord(store, key)
  // A record without an institution of its own gets it by way of its class hour and class.
  const orgId = record?.orgId ?? store.classes.get(store.classHours.get(record?.classhourId)?.classId)?.orgId
  if (!record || !orgId) throw new Refused('该内容尚未发布或已被删除')
  const org = store.orgs.get(memberOf(orgId).orgId)!
  return { contentId: record.id, org, share: store.recordShares.where('contentId', record.id).at(0) }
}

export default {
  getREShare(key, context) {
    const { contentId, share } = shared(context, key)
    const shareTitle = ('shareTitle' in key && key.shareTitle) || ''
    // The order of the fields matters: an earlier share overrides the fresh publicId and so keeps
    // its own, while the title is that of the latest request.
    context.store.recordShares.add({
      publicId: crypto.randomUUID().replaceAll('-', ''),
      ...share,
      contentId,
      shareTitle,
    })
    return true
  },

  getRESharePublicId(key, context) {
    const { share, org } = shared(context, key)
    if (!share) throw new Refused('该内容尚未分享')
    return { publicId: share.publicId, shareImgUrl: org.logoLink }
  },
} satisfies Actions<'userShareLink'>
