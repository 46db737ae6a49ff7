import * as v from 'valibot'
import type { Complaint } from '@/records/help'
import { type Result, reads, sets } from '../contract'
import { text } from '../fields'

export default {
  '/user/submitComplaint': sets<Result>()({ content: v.pipe(text, v.nonEmpty()) }),
  '/user/getComplaintList': reads<{ contentList?: Complaint[] }>()({}),
}
