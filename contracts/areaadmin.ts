/*
 * Looks up an area admin's id by name.
 */
import type { Id } from '@/records/id'
import { reads } from './contract'
import { text } from './fields'

export default {
  '/areaadmin/getbyname': reads<{ areaAdmin: { id: Id } }>()({ name: text }),
}
