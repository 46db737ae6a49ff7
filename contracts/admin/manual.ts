/*
 * Reads the manual; the request takes no parameters.
 */
import type { Manual } from '@/records/help'
import { reads } from '../contract'

export default {
  '/admin/getNewManual': reads<Manual>()({}),
}
