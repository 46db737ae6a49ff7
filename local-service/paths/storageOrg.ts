/*
 * Tells whether an organisation may still upload, by adding up the bytes of its stored media.
 */
import type { Actions } from '../context'
import { objectStorage } from '../objects'

const freeSpace = 2 * 1024 ** 3

export default {
  isUpload({ orgId }, { store, memberOf }) {
    memberOf(orgId)
    const stored = store.medias.filter((media) => media.orgId === orgId)
    // A media record whose object isn't in the storage counts as 0 bytes.
    const used = stored.reduce((sum, { key }) => sum + (objectStorage.objects.get(key)?.body.length ?? 0), 0)
    return { result: used < (store.orgs.get(orgId)!.storageSpace ?? freeSpace) }
  },
} satisfies Actions<'storageOrg'>
