import type { Actions } from '../context'
import { objectStorage } from '../objects'
import { filesInUse } from '../rules/values/filesInUse'

export default {
  /** A file that a record still holds stays: a picture of a work can be in a post, too. */
  delete({ medias, orgId }, { store, memberOf }) {
    memberOf(orgId)
    const ids = medias.map(({ mediaId, id = mediaId }) => id)
    const inUse = filesInUse(store, new Set(ids))
    for (const id of ids.filter((each) => !inUse.has(each))) {
      for (const table of [store.medias, store.reservedMedias]) {
        const media = table.get(id)
        if (media?.orgId !== orgId) continue
        table.remove(id)
        objectStorage.remove(media.key)
      }
    }
    return true
  },
} satisfies Actions<'file'>
