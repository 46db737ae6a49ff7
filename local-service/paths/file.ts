import type { Actions } from '../context'
import { objectStorage } from '../objects'

export default {
  delete({ medias, orgId }, { store, memberOf }) {
    memberOf(orgId)
    for (const { mediaId, id = mediaId } of medias) {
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
