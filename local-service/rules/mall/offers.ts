import type { Id } from '../../records'
import type { Store } from '../../store'
import { isSelectable } from '../classes/classSelection'

/** What an institution offers parents, for the banners of the home tab. */
export const offersOf = (store: Store, orgId: Id, today: string) => ({
  hasActivity: store.activities.where('orgId', orgId).length + store.artShows.where('orgId', orgId).length > 0,
  hasSelClass: store.classes.where('orgId', orgId).some((each) => isSelectable(each, today)),
})
