/*
 * Declares one read of the trial course packs of an organisation, with class hour ids as an
 * optional extra.
 */
import * as v from 'valibot'
import type { OfferedTrialPack } from '@/records/trial'
import { reads } from './contract'
import { id, ids } from './fields'

export default {
  '/tryClshPackage/getTryCoursePack': reads<{ tryCoursePackList: OfferedTrialPack[] }>()({
    orgId: id,
    classhourIds: v.optional(ids),
  }),
}
