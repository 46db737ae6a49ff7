import * as v from 'valibot'
import type { TransferClass } from '@/records/transfer'
import { reads } from '../contract'
import { id, orEmpty } from '../fields'

export default {
  '/classes/getclassesAACinfobystuIdandorgId': reads<{ classesForAACList: TransferClass[] }>()({
    orgId: id,
    stuId: id,
    /** 2 the student's classes; other classes of the course, 1 for an extra lesson, 3 for a transfer. */
    classType: v.picklist([1, 2, 3]),
    courseId: orEmpty(id),
    /** The class that the transfer was begun in. */
    classId: orEmpty(id),
  }),
}
