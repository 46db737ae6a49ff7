/*
 * Handles an upload in two calls. getAuthorization reserves a record and a key for each file and
 * signs the keys; getMedias, called once the objects are stored, turns the reserved records into
 * lasting ones.
 */
import { type Actions, Refused } from '../context'
import { clipSuffix, mediaItem } from '../mediaItem'
import { newKey, objectStorage } from '../objects'

const mostFiles = 100
const endings = { 0: 'mp4', 1: 'jpg', 2: 'mp3' }

export default {
  getAuthorization({ orgId, files }, { store, user, now, memberOf }) {
    memberOf(orgId)
    if (files.length === 0 || files.length > mostFiles) throw new Refused(`一次可上传1~${mostFiles}个文件`)
    const reserved = files.map(({ type, name }) => {
      // The last dot splits the name: a.b.mp4 gives a.b and mp4. A name without an ending takes
      // the one of its type, and an empty name becomes file.
      const [, fileName, ending = endings[type]] = /^(.+?)(?:\.(\w+))?$/.exec(name) ?? ['', 'file']
      const key = newKey(now, user.id, 'origin', ending)
      return store.reservedMedias.add({ orgId, mediaType: type, fileName, key, isDisabled: false })
    })
    const keys = reserved.map(({ key }) => key)
    return {
      bucket: 'yunxu-1250000000',
      region: 'ap-guangzhou',
      authorization: objectStorage.sign(keys),
      keys,
      mediaIds: reserved.map(({ id }) => id),
      useStorage: true,
    }
  },

  getMedias({ mediaIds, orgId, clipData }, { store, memberOf }) {
    memberOf(orgId)
    // All files are checked before the first is moved, so one missing upload leaves every
    // reservation in place.
    const uploaded = mediaIds.map((id) => {
      const media = store.reservedMedias.get(id)
      if (media?.orgId !== orgId || !objectStorage.objects.has(media.key)) throw new Refused('文件尚未上传')
      return media
    })
    const clip = clipData && clipSuffix(clipData)
    const medias = uploaded.map((media) => {
      store.reservedMedias.remove(media.id)
      return store.medias.add({ ...media, clip })
    })
    return { medias: medias.map(mediaItem) }
  },
} satisfies Actions<'fileUpload'>
