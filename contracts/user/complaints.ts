/*
 * Declares the call that submits a complaint, whose text can't be empty, and the one that lists
 * complaints.
 */
import * as v from 'valibot'
import type { Complaint } from '@/records/help'
import { adds, type Result, reads } from '../contract'
import { text } from '../fields'

export default {
  '/user/submitComplaint': adds<Result>()({ content: v.pipe(text, v.nonEmpty()) }),
  '/user/getComplaintList': reads<{ contentList: Complaint[] }>()({}),
}
