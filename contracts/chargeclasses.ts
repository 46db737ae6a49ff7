/*
 * Moves a student from one class to one or more others: the list of new classes mustn't be empty.
 */
import * as v from 'valibot'
import { type Result, sets } from './contract'
import { optionalId } from './feeFields'
import { id, ids } from './fields'

export default {
  '/chargeclasses/changeclasses': sets<Result>(['classes', 'students'])({
    stuId: id,
    changeBeforeClassId: id,
    changeBeforeChargeId: optionalId,
    changeAfterclassIdList: v.pipe(ids, v.nonEmpty()),
    changeAfterChargeId: optionalId,
  }),
}
