/*
 * Reads an institution's advertisement, any field of which may be missing.
 */
import type { Advertisement } from '@/records/advertisement'
import { reads } from './contract'
import { id } from './fields'

export default {
  '/leagueAdvertisement/advertisement': reads<Partial<Advertisement>>()({ orgId: id }),
}
