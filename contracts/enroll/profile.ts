import * as v from 'valibot'
import type { Id } from '@/records/id'
import type { StudentInfo } from '@/records/profile'
import { reads, sets } from '../contract'
import { filled } from '../feeFields'
import { flag, id, orEmpty, text } from '../fields'
import { changed, childChanges, parentChanges } from '../profileFields'

export default {
  '/enroll/getstudentinfoforchange': reads<StudentInfo>()({ enrollId: id }),
  /** Only what has changed is sent. */
  '/enroll/updatestudentinfoforchange': sets<{ status: boolean }, 'status'>(['students'])({
    studentInfoForChange: v.strictObject({
      enrollId: id,
      ...childChanges,
      ...changed({
        /** Empty where the teacher is removed. */
        enrollTeachId: orEmpty(id),
        enrollTeach: text,
        originType: text,
        referrerId: id,
        referrer: text,
        idType: text,
        idNumber: text,
        leftTag: flag,
        nationality: text,
        nation: text,
        remark: text,
        firstEnrollFm: id,
        firstEnrollFmName: text,
        parentsInfoList: v.array(
          v.strictObject({
            enrollFmId: id,
            enrollId: v.optional(id),
            relationship: v.optional(filled),
            ...parentChanges,
          }),
        ),
      }),
    }),
  }),
  /** `result`: the student who remains, or 0 when they could not be merged. */
  '/enroll/combinestudent': sets<{ result: Id }>(['anything'])({ enrollIdOne: id, enrollIdTwo: id }),
}
