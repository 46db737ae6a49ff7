import * as v from 'valibot'
import type { Id } from '@/records/id'
import { sets } from './contract'
import { id } from './fields'

export default {
  '/classhourteacher/teachercreateforteacher': sets<{ id: Id }, 'anyReply'>(['attendance'])({
    classhourId: id,
    teacherId: id,
    /** 1 for the main teacher, 2 for an assistant. */
    type: v.picklist([1, 2]),
  }),
}
