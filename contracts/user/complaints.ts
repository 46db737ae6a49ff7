import * as v from 'valibot'
import type { Complaint } from '@/records/help'
import { type Result, reads, writes } from '../contract'
import { text } from '../fields'

export default {
  '/user/submitComplaint': writes<Result>()({ content: v.pipe(text, v.nonEmpty()) }),
  '/user/getComplaintList': reads<{ contentList?: Complaint[] }>()({}),
}
