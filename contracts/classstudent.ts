import * as v from 'valibot'
import { sets } from './contract'
import { id, ids } from './fields'

/** Students, each with the charge that the lessons consume. */
export const studentCharges = v.array(v.strictObject({ stuId: id, chargeId: id }))

export default {
  '/classstudent/addStudent': sets<unknown, 'truthyReply'>(['classes', 'students'])(
    v.union([
      v.strictObject({ classId: id, stuChargeList: studentCharges }),
      v.strictObject({ classId: id, type: v.literal(1), stuIdList: ids }),
      v.strictObject({ classId: id, type: v.picklist([2, 3]), stuId: id, spendId: id }),
    ]),
  ),
  '/classstudent/deletebyclassidandstuid': sets<unknown, 'anyReply'>(['classes', 'students'])({
    classId: id,
    stuId: id,
  }),
}
