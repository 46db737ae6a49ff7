/*
 * Lists the brands an institution can see and lets it join one by id.
 */
import type { Brand } from '@/records/institution'
import { type Result, reads, sets } from '../contract'
import { id } from '../fields'

export default {
  '/headquarters/getBrandList': reads<{ brandList?: Brand[] }>()({ orgId: id }),
  '/headquarters/joinBrand': sets<Result>()({ orgId: id, brandId: id }),
}
