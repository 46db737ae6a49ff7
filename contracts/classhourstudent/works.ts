import * as v from 'valibot'
import type { ClasshourStudents, CommonWords, REInfo, REStudent, StudentReview } from '@/records/work'
import { reads, sets } from '../contract'
import { count, flag, id, mediaItem, text } from '../fields'

export default {
  '/classhourstudent/getREStuList': reads<ClasshourStudents<REStudent>>()({ classhourId: id }),
  '/classhourstudent/getREInfo': reads<REInfo>()({ classhourId: id, stuId: id, type: count }),
  '/classhourstudent/setREInfo': sets<unknown, 'truthyReply'>(['classHours'])({
    classhourId: id,
    stuId: id,
    type: count,
    courseRemark: text,
    medias: v.array(mediaItem),
    audio: v.nullable(mediaItem),
    isDraft: flag,
  }),
  /** The service puts each student's name in the place of "#名字#". */
  '/classhourstudent/batchSetREInfo': sets<unknown, 'truthyReply'>(['classHours'])({
    classhourId: id,
    stuIds: v.array(v.strictObject({ id, type: count })),
    courseRemark: text,
    audio: v.optional(mediaItem),
    isDraft: flag,
  }),
  '/classhourstudent/getClasshourCommonWords': reads<CommonWords>()({ classhourId: id }),
  '/classhourstudent/getclasshourstudentcommentandremarklistforteacher': reads<{
    classhourStudentCommentAndRemarkList: StudentReview
  }>()({ classhourId: id, stuId: id, userId: id, page: count, num: count }),
}
