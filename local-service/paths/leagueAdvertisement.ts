import type { Action } from '../context'

export default {
  advertisement({ orgId }, { store, memberOf }) {
    memberOf(orgId)
    return { imgList: store.orgs.get(orgId)?.advertisement ?? [] }
  },
} satisfies Record<string, Action>
