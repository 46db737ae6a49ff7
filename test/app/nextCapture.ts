import { vi } from 'vitest'
import { mediaItem } from '#service/mediaItem'
import type { Service } from '#service/service'
import { imagePicker, type StoredMedia } from '@/plugins/imagePicker'
import type { MediaType } from '@/records/mediaItem'
import { getLogin } from '@/service/remote/environment'

/**
 * What the user shoots, records or picks next: 0 a video, 1 a picture, 2 a voice. It is stored in the service;
 * without any the user leaves the capture. Returns the call to the phone, to look at what it was asked for.
 */
export function nextCapture(service: Service, ...types: MediaType[]) {
  const medias = types.map((mediaType, order): StoredMedia => {
    const file = { mediaType, fileName: `${order}`, key: `works/${order}.jpg`, isDisabled: false }
    const stored = mediaItem(service.store.medias.add({ ...file, orgId: Number(getLogin.orgId) }), order)
    if (!('fileId' in stored)) return stored as StoredMedia
    const { fileId, fileName: videoFileName, mediaId, mediaUrl: videoUrl } = stored
    return { mediaType: 0, fileId, videoFileName, mediaId, videoUrl }
  })
  return vi.spyOn(imagePicker, 'upload').mockResolvedValueOnce(medias)
}
