import { type Action, Refused } from '../context'
import { clipSuffix, mediaItem } from '../mediaItem'
import { newKey, objectStorage } from '../objects'
import type { Media } from '../records'

const endings = { 0: 'mp4', 1: 'jpg', 2: 'mp3' }

export default {
  getAuthorization({ orgId, files }, { store, user, now, memberOf }) {
    memberOf(orgId)
    const reserved = (files as { type: Media['mediaType']; name: string }[]).map(({ type, name }) => {
      const [, fileName, ending = endings[type]] = /^(.+?)(?:\.(\w+))?$/.exec(name) ?? ['', 'file']
      const key = newKey(now, user.id, 'origin', ending)
      return store.reservedMedias.add({ orgId: Number(orgId), mediaType: type, fileName, key, isDisabled: false })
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
    const uploaded = (mediaIds as unknown[]).map((id) => store.reservedMedias.get(id))
    if (!uploaded.every((media) => media?.orgId === Number(orgId) && objectStorage.objects.has(media.key))) {
      throw new Refused('文件还没有上传')
    }
    const clip = clipData && clipSuffix(clipData)
    const medias = (uploaded as Media[]).map((media) => {
      store.reservedMedias.remove(media.id)
      return store.medias.add({ ...media, clip })
    })
    return { medias: medias.map(mediaItem) }
  },
} satisfies Record<string, Action>
