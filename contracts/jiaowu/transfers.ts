import * as v from 'valibot'
import type { AbsentStudent, ExtraStudent, HostClass, MissedClasshour } from '@/records/transfer'
import { adds, reads } from '../contract'
import { dateTime, id, orEmpty, text } from '../fields'

/** Which missed class hours are meant; `classId` is the class in which they are to be made up. */
const missed = {
  orgId: id,
  searchText: text,
  startDate: dateTime,
  endDate: dateTime,
  kaoQinState: v.optional(v.picklist(['', '旷课', '请假', '未处理'])),
  courseId: v.optional(orEmpty(id)),
  classId: orEmpty(id),
}

/** HHmm */
const fourDigits = v.pipe(text, v.regex(/^([01]\d|2[0-3])[0-5]\d$/))

/** Students, each with his entry in the class hour that he missed. */
const absentees = v.array(v.strictObject({ enrollId: id, clshstuId: id }))

const target = { orgId: id, classId: orEmpty(id), classhourId: id }

export default {
  '/jiaowu/chooseClassInConcentratedRemedialClassesFunction': reads<{ classList: HostClass[] }>()({
    orgTeacherId: id,
  }),
  '/jiaowu/getMakeUpLessonsStu': reads<{ stuList: AbsentStudent[] }>()({
    ...missed,
    type: v.picklist(['集中补课', '临时调课']),
    /** Its students are left out. */
    classhourId: v.optional(id),
  }),
  '/jiaowu/getStuClasshour': reads<{ classhourList: MissedClasshour[] }>()({ ...missed, enrollId: id }),
  '/jiaowu/makeUpLessons': adds<unknown, 'truthyReply'>(['attendance', 'classHours'])({
    orgId: id,
    classId: id,
    date: dateTime,
    startTime: fourDigits,
    endTime: fourDigits,
    stuList: absentees,
  }),
  '/jiaowu/tempAdjustClasshour': adds<unknown, 'truthyReply'>(['attendance'])({ ...target, stuList: absentees }),
  '/jiaowu/getTempAddClasshourStu': reads<{ stuList: ExtraStudent[] }>()(target),
  '/jiaowu/tempAddClasshour': adds<unknown, 'truthyReply'>(['attendance'])({
    ...target,
    stuList: v.array(v.strictObject({ enrollId: id, chargeId: id })),
  }),
}
