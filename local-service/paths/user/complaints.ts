/*
 * Stores a user's complaints and lists them again, each user seeing only their own. A new one
 * starts with an empty reply.
 */
import { format } from '@/service/values/days'
import { type Actions, Refused } from '../../context'

export default {
  submitComplaint({ content }, { store, user, now }) {
    // Spreading counts code points, so an emoji made of one surrogate pair counts once; 500 pass,
    // 501 don't.
    if ([...content].length > 500) throw new Refused('内容请不要超过500字')
    store.complaints.add({ userId: user.id, sentAt: now.getTime(), content, reply: '' })
    return { result: true }
  },

  /** The latest first. */
  getComplaintList: (_, { store, user }) => ({
    contentList: store.complaints
      .where('userId', user.id)
      .map(({ sentAt, content, reply }) => ({ date: format(sentAt, 'yyyy-MM-dd hh:mm'), content, reply }))
      .reverse(),
  }),
} satisfies Actions<'user'>
