import type { ClasshourClass } from '@/records/classhour'
import type { Id } from '@/records/id'
import { reads, sets } from './contract'
import { id, text } from './fields'

export default {
  /** Answers the new `orgTeacherId`, or none when the teacher was invited instead. */
  '/jigou/addTeach': sets<{ id?: Id }, 'anyReply'>(['teachers'])({
    orgId: id,
    name: text,
    phone: text,
    aliasName: text,
  }),
  '/jigou/getClass': reads<ClasshourClass>()({ classhourId: id }),
}
