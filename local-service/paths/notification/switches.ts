/*
 * Reads and changes the caller's own message switches in an institution; switches that aren't sent
 * keep their value.
 */
import type { Actions } from '../../context'
import { newsSetUpOf } from '../../rules/notices/newsSetUp'

export default {
  getNewsSetUp: ({ orgId }, { memberOf }) => newsSetUpOf(memberOf(orgId)),

  setNewsSetUp({ orgId, ...switches }, { memberOf }) {
    const member = memberOf(orgId)
    member.newsSetUp = { ...member.newsSetUp, ...switches }
    return {}
  },
} satisfies Actions<'notification'>
