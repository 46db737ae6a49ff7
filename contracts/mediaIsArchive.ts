import * as v from 'valibot'
import { reads, sets } from './contract'
import { id, orEmpty } from './fields'

/** A picture that has no record of its own is an empty entry. */
const mediaIds = v.array(v.nullable(id))

export default {
  '/mediaIsArchive/getMediaIsArchive': reads<{ reason?: string } | null>()({
    mediaIds,
    enrollId: orEmpty(id),
    orgId: id,
  }),
  '/mediaIsArchive/downloadArchiveImages': sets<object, 'anyReply'>()({ mediaIds }),
}
