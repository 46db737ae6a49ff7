import type { Brand } from '@/records/institution'
import { type Result, reads, writes } from '../contract'
import { id } from '../fields'

export default {
  '/headquarters/getBrandList': reads<{ brandList?: Brand[] }>()({ orgId: id }),
  '/headquarters/joinBrand': writes<Result>()({ orgId: id, brandId: id }),
}
