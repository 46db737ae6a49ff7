import type { UnfinishedClasshour } from '@/records/olderClass'
import { adds, reads, sets } from '../contract'
import { dashedDay, id } from '../fields'
import { compactTime } from '../olderClassFields'

const lesson = { classDate: dashedDay, starttime: compactTime, endtime: compactTime }

export default {
  '/classhour/getunfinishedclasshourlistbyclassid': reads<{ unfinishedClasshourList: UnfinishedClasshour[] }>()({
    classId: id,
  }),
  '/classhour/delayclassbyclasshourid': adds<unknown, 'anyReply'>(['classes', 'classHours'])({ classhourId: id }),
  '/classhour/updatetheclasshourbyclassdate': sets<unknown, 'anyReply'>(['classes', 'classHours'])({
    classhourId: id,
    ...lesson,
  }),
  '/classhour/addClasshour': adds<unknown, 'anyReply'>(['classes', 'classHours'])({ classId: id, ...lesson }),
  '/classhour/delClasshour': sets<unknown, 'anyReply'>(['classes', 'classHours'])({ classhourId: id }),
}
