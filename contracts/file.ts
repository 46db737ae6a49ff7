import * as v from 'valibot'
import { sets } from './contract'
import { id } from './fields'

export default {
  /** Whole media items may be sent. */
  '/file/delete': sets<unknown, 'anyReply'>()({
    medias: v.array(v.object({ id: v.optional(id), mediaId: id })),
    orgId: id,
  }),
}
