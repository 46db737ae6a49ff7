/** The message to a class, and how it and a student's works are received; the paths lie in several modules. */

import * as v from 'valibot'
import type { ClassMessageInfo, RemarkDetail } from '@/records/homework'
import { adds, reads, sets } from './contract'
import { flag, id, mediaItem, orEmpty, text } from './fields'

type Remarks = Pick<RemarkDetail, 'othersRemarks'>

/** A class message is about no student; one may be named all the same. */
const ofClass = { classhourId: id, stuId: v.optional(orEmpty(id)) }
const ofStudent = { classhourId: id, stuId: id }
/** `id` is the comment that is answered. */
const comment = { comment: text, id: v.optional(id) }

export default {
  '/classhour/getHomeworkInfo': reads<ClassMessageInfo>()({ classhourId: id }),
  '/classhour/setHomework': sets<unknown, 'truthyReply'>(['classHours'])({
    classhourId: id,
    homework: text,
    medias: v.array(mediaItem),
    audio: v.nullable(mediaItem),
  }),
  '/classhour/getHomeworkDetail': reads<RemarkDetail>()({ classhourId: id }),
  '/classhourRemark/setLove': sets<unknown, 'truthyReply'>()({ ...ofClass, isLove: flag }),
  '/classhourRemark/setEvaluation': adds<Remarks, 'truthyReply'>()({ ...ofClass, ...comment }),
  '/classhourstudent/getEvaluationInfo': reads<RemarkDetail>()(ofStudent),
  '/classhourstudent/setLove': sets<unknown, 'truthyReply'>()({ ...ofStudent, isLove: flag }),
  '/classhourstudent/setEvaluation': adds<Remarks, 'truthyReply'>()({ ...ofStudent, ...comment }),
}
