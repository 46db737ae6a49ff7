import * as v from 'valibot'
import { type Result, writes } from './contract'
import { id } from './fields'

export default {
  '/enrollaudition/cancelthisclasshour': writes<Result>()({
    enrollAuditionId: id,
    auditionStatus: v.literal('取消预约'),
  }),
}
