import * as v from 'valibot'
import { sets } from './contract'
import { id, mediaItem } from './fields'

export default {
  /** `media` is the class hour's whole list, the new files among them. */
  '/classhourmedia/createPerMedia': sets<unknown, 'anyReply'>()({ classhourId: id, media: v.array(mediaItem) }),
  /** `id` is one of the class hour's `classhourMediaIds`, not the file's own. */
  '/classhourmedia/delete': sets<boolean, 'truthyReply'>()({ id }),
}
