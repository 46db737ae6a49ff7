import * as v from 'valibot'
import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'
import { reads, sets } from './contract'
import { flag, id, ids, text } from './fields'

/** What the service allows one upload to store. */
interface UploadGrant {
  bucket: string
  region: string
  keys: string[]
  mediaIds: Id[]
  authorization: string
  useStorage?: boolean
}

const pixels = v.pipe(text, v.regex(/^-?\d{1,6}\.\d\d$/))

const clipData = v.strictObject({
  x: pixels,
  y: pixels,
  scale: v.literal('1'),
  rotate: v.number(),
  size: pixels,
  sizeY: pixels,
  width: v.number(),
  height: v.number(),
  isResize: v.optional(flag),
})

export default {
  /** Only gives out places: nothing counts as stored until it is registered. */
  '/fileUpload/getAuthorization': reads<UploadGrant | null>()({
    orgId: id,
    files: v.array(v.strictObject({ type: v.picklist([0, 1, 2]), name: text })),
  }),
  /** Registers the uploaded files. */
  '/fileUpload/getMedias': sets<{ medias: MediaItem[] }, 'medias'>()({
    mediaIds: ids,
    useStorage: flag,
    orgId: id,
    clipData: v.optional(clipData),
  }),
}
