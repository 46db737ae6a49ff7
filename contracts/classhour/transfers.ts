import * as v from 'valibot'
import type { TransferClasshour } from '@/records/transfer'
import { reads } from '../contract'
import { dashedDay, id, orEmpty } from '../fields'

export default {
  '/classhour/getclasshourbyclassIdforchangeclasshour': reads<{ auditionClasshourList: TransferClasshour[] }>()({
    classId: id,
    stuId: id,
    /** 2 those that the student can leave, 1 those that he can visit. */
    classhourType: v.picklist([1, 2]),
    classhourIdBefore: orEmpty(id),
    startTime: dashedDay,
    endTime: dashedDay,
  }),
}
