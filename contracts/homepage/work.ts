/*
 * Reads one work by `id` and a required `type`, which the feed's declaration leaves optional.
 */
import type { WorkRecord } from '@/records/work'
import { reads } from '../contract'
import { count, id } from '../fields'

export default {
  '/homepage/getWork': reads<{ workRecord: WorkRecord }>()({ id, type: count }),
}
