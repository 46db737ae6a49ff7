/*
 * Lets managers replace an institution's photos. The sent links become the whole list in their
 * order, so a photo left out is gone.
 */
import type { Actions } from '../../context'
import { managerTags } from '../../rules/staff/rights'

export default {
  updateorgmedia({ orgId, orgMediaList }, { store, requireTag }) {
    requireTag(orgId, ...managerTags)
    store.orgs.get(orgId)!.photos = orgMediaList.map(({ mediaLink }) => mediaLink)
    return true
  },
} satisfies Actions<'orgmedia'>
