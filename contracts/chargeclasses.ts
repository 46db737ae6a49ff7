import * as v from 'valibot'
import { type Result, writes } from './contract'
import { optionalId } from './feeFields'
import { id, ids } from './fields'

export default {
  '/chargeclasses/changeclasses': writes<Result>()({
    stuId: id,
    changeBeforeClassId: id,
    changeBeforeChargeId: optionalId,
    changeAfterclassIdList: v.pipe(ids, v.nonEmpty()),
    changeAfterChargeId: optionalId,
  }),
}
