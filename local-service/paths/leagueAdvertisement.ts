/*
 * Gives a member their institution's advertisement pictures, or an empty list.
 */
import type { Actions } from '../context'

export default {
  advertisement({ orgId }, { store, memberOf }) {
    memberOf(orgId)
    return { imgList: store.orgs.get(orgId)?.advertisement ?? [] }
  },
} satisfies Actions<'leagueAdvertisement'>
