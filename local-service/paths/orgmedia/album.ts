/*
 * Gives members an institution's photos page by page. Pages count from zero: page 1 with num 10
 * gives indexes 10 to 19, and a page past the end is empty.
 */
import type { Actions } from '../../context'

export default {
  getbyorgid({ orgId, page, num }, { store, memberOf }) {
    const { photos = [] } = store.orgs.get(memberOf(orgId).orgId)!
    return { orgMedias: photos.slice(page * num, (page + 1) * num).map((mediaLink) => ({ mediaLink })) }
  },
} satisfies Actions<'orgmedia'>
