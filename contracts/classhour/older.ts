import type { UnfinishedClasshour } from '@/records/olderClass'
import { reads, writes } from '../contract'
import { dashedDay, id } from '../fields'
import { compactTime } from '../olderClassFields'

const lesson = { classDate: dashedDay, starttime: compactTime, endtime: compactTime }

export default {
  '/classhour/getunfinishedclasshourlistbyclassid': reads<{ unfinishedClasshourList?: UnfinishedClasshour[] }>()({
    classId: id,
  }),
  '/classhour/delayclassbyclasshourid': writes<unknown>()({ classhourId: id }),
  '/classhour/updatetheclasshourbyclassdate': writes<unknown>()({ classhourId: id, ...lesson }),
  '/classhour/addClasshour': writes<unknown>()({ classId: id, ...lesson }),
  '/classhour/delClasshour': writes<unknown>()({ classhourId: id }),
}
