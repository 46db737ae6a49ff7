/*
 * Pairs a request that has two separate date ranges with a reply that may be null or partial.
 */
import type { JiaowuStatistics } from '@/records/statistics'
import { reads } from '../contract'
import { day, id } from '../fields'

export default {
  '/jiaowu/getStatisticalDatas': reads<Partial<JiaowuStatistics> | null>()({
    orgId: id,
    attendStartTime: day,
    attendEndTime: day,
    classhourStartTime: day,
    classhourEndTime: day,
  }),
}
