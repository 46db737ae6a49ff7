/*
 * Binds the reaction rules to one feed item: its id and type are captured once, and go with
 * whichever request a reaction sends.
 */
import type { FeedKey } from '@/records/work'
import { change } from '@/service/remote/requests'
import type { ReactionRules } from './reactionRules'

/** Likes and comments on an item of the feed. */
export const feedReactions = ({ id, type }: FeedKey): ReactionRules => ({
  love: (isLove) => change('/homepage/setLove', { id, type, isLove }),
  async send({ comment, remarkId }) {
    return (await change('/homepage/setRemark', { id, type, comment, remarkId })).otherRemarks
  },
  // Two ids travel here: `id` is the comment's, while the feed item's own goes as `contentId`.
  remove: (remark) => change('/homepage/delRemark', { id: remark.id, contentId: id, type }),
})
