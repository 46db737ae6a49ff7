/** Homework, and the teachers' reactions to what is handed in; the paths lie in two modules. */

import * as v from 'valibot'
import type { ZuoyeList, ZuoyeRecord, ZuoyeSubmission } from '@/records/homework'
import { adds, reads, sets } from './contract'
import { dateTime, flag, id, mediaItem, orEmpty, text } from './fields'

export default {
  '/classhour/getZuoye': reads<ZuoyeRecord>()({ classhourId: id }),
  '/classhour/setZuoye': sets<unknown, 'truthyReply'>(['classHours'])({
    classhourId: id,
    deadline: dateTime,
    reviewStartDate: orEmpty(dateTime),
    reviewEndDate: orEmpty(dateTime),
    zuoye: text,
    medias: v.array(mediaItem),
  }),
  '/classhour/getZuoyeList': reads<ZuoyeList>()({ classhourId: id }),
  '/classhourStuWorkRemark/setZuoyeLove': sets<unknown, 'truthyReply'>()({ id, isLove: flag }),
  /** `remarkId` is the comment that is answered. */
  '/classhourStuWorkRemark/setZuoyeEvaluation': adds<Pick<ZuoyeSubmission, 'otherRemarks'>, 'truthyReply'>()({
    id,
    comment: v.optional(text),
    remarkId: v.optional(id),
    commentAudio: v.optional(mediaItem),
  }),
  /** `id` is the comment's. */
  '/classhourStuWorkRemark/delete': sets<unknown, 'truthyReply'>()({ id }),
}
