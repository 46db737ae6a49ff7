import * as v from 'valibot'
import type { Count } from '@/records/count'
import type { QuotaRecord, SpaceOffer } from '@/records/mall'
import { reads } from './contract'
import { count, id } from './fields'

const paging = { orgId: id, page: v.pipe(count, v.minValue(1)), num: count }

export default {
  /** `payMode`: "0" WeChat, "1" Alipay. */
  '/storage/getBuySpaceInfo': reads<{ spaceList: SpaceOffer[]; payMode: string | number }>()({ orgTeacherId: id }),
  /** `type`: 1 all, 2 bought, 3 the gift at the registration, 4 awards for referrals. A row's date is called `data`. */
  '/storage/getSpaceList': reads<{
    buyList?: (Omit<QuotaRecord, 'date'> & { data: string; time: string })[]
    totalNum: Count
  }>()({ ...paging, type: v.picklist([1, 2, 3, 4]) }),
  '/storage/getVideoSpaceList': reads<{ buyList?: QuotaRecord[]; totalNum: Count }>()({
    ...paging,
    type: v.picklist(['全部', '购买', '赠送']),
  }),
}
