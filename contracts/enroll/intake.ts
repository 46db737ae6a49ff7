import * as v from 'valibot'
import type { ClassGroup, RosterRow } from '@/records/intake'
import { adds, reads } from '../contract'
import { optionalId } from '../feeFields'
import { count, flag, id, orEmpty, text } from '../fields'
import { intakeBase, intentDeal, intentEntry, intentTrial, plainChargeForm, trialFee } from '../intakeFields'
import { olderClassForm } from '../olderClassFields'

const statusRecord = <Fields extends v.ObjectEntries>(fields: Fields) =>
  v.optional(v.strictObject({ ...intentEntry, ...fields }))

export default {
  /** Registers a student with a parent and one of the four status records; charge and class go with `dealDoneData`. */
  '/enroll/entryStu': adds<boolean>(['cashFlow', 'classes', 'students'])({
    baseData: intakeBase,
    age: v.null(),
    birthday: v.null(),
    patriarchInfo: v.null(),
    studentInfo: v.null(),
    isUpload: flag,
    interestedData: statusRecord({ enrollStatus: v.literal('有意向') }),
    haveOrderData: statusRecord({ enrollStatus: v.literal('已预约'), ...intentTrial }),
    haveTryClassData: statusRecord({ enrollStatus: v.literal('已试课'), ...intentTrial, ...trialFee }),
    dealDoneData: statusRecord(intentDeal),
    spendData: v.nullish(plainChargeForm),
    classData: v.optional(olderClassForm),
  }),
  '/enroll/selectstudenthomepage': reads<{ studentInfoList: RosterRow[]; wholeNum?: number }>()({
    orgId: id,
    searchName: text,
    /** 1 by the day of joining, 2 by name, 3 by nickname; or the same in words, with a direction. */
    sortRule: v.union([v.picklist([1, 2, 3, '2']), v.pipe(text, v.regex(/^(入学时间|姓名|昵称)[正倒]排$/))]),
    /** true: those who are lost; false: those in reading. */
    leftTag: orEmpty(flag),
    minAge: orEmpty(count),
    maxAge: orEmpty(count),
    classId: optionalId,
    page: v.literal(0),
    num: count,
  }),
  '/enroll/getenrollclassbyenrollidorcourseId': reads<{ enrollClassInfoList: ClassGroup[] }>()({
    enrollId: id,
    chargeId: id,
    courseId: id,
    name: text,
  }),
}
