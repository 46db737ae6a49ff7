/*
 * Answers a single feed item as a row, made for the member that feedItem found along with the
 * post.
 */
import type { Actions } from '../../context'
import { workRecord } from '../../rows/works'
import { feedItem } from '../../rules/responses'

export default {
  getWork({ id, type }, context) {
    const { post, member } = feedItem(context, id, type)
    return { workRecord: workRecord(context.store, post, member) }
  },
} satisfies Actions<'homepage'>
