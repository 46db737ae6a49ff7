import * as v from 'valibot'
import { type BirthdayGroup, birthdayOrders, type ComingBirthday } from '@/records/birthday'
import { reads } from '../contract'
import { count, id, text } from '../fields'

export default {
  '/enroll/birthdayRemind': reads<{ respList: ComingBirthday[] }>()({ orgId: id }),
  '/enroll/birthdayRecord': reads<{ wholeNum?: number; workRecords: BirthdayGroup[] }>()({
    orgId: id,
    type: v.picklist(['学员', '老师']),
    month: v.pipe(text, v.regex(/^([1-9]|1[0-2]|全部)$/)),
    filterType: v.picklist(birthdayOrders),
    search: text,
    page: count,
    num: count,
    status: v.optional(v.picklist(['已赠送', '未赠送'])),
    receive: v.optional(v.picklist(['已查收', '未查收'])),
  }),
}
