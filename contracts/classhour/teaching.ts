import * as v from 'valibot'
import type { Id } from '@/records/id'
import type { PerClasshourNotice, Preparation, TeachingClasshour } from '@/records/teaching'
import { adds, reads, sets } from '../contract'
import { id, mediaItem, orEmpty, text } from '../fields'

const upTo = (most: number) => v.pipe(text, v.maxLength(most))

const previewItem = v.variant('type', [
  v.strictObject({ type: v.literal('文本'), txt: upTo(300) }),
  v.strictObject({ type: v.picklist(['图片', '视频', '音频']), media: mediaItem }),
])

export default {
  '/classhour/getJiaoxueScrollList': reads<{
    appointDateTeacherClasshourList: TeachingClasshour[]
    /** Courseware of the headquarters is distributed to the teacher. */
    hasHeadquartersLesson: boolean
  }>()({ teacherId: id, orgId: id }),
  '/classhour/getPerClasshour': reads<Preparation>()({ classhourId: id, type: v.picklist(['教学', '教务']) }),
  /** A field that is left out stays; `medias` is the whole list. */
  '/classhour/setPerClasshour': sets<{ classhourMediaIds: Id[] }, 'truthyReply'>()({
    classhourId: id,
    theme: v.optional(upTo(15)),
    content: v.optional(upTo(600)),
    medias: v.optional(v.array(mediaItem)),
  }),
  '/classhour/updateclasshoursummarycontent': sets<boolean, 'truthyReply'>()({
    classhourId: id,
    teacherId: id,
    summaryContent: upTo(255),
  }),
  '/classhour/getPerClasshourNotice': reads<Partial<PerClasshourNotice> | null>()({ classhourId: id }),
  '/classhour/setPerClasshourNotice': sets<boolean, 'truthyReply'>()({
    classhourId: id,
    teachId: orEmpty(id),
    contents: v.array(previewItem),
  }),
  '/classhour/perClasshourNoticePush': adds<boolean, 'truthyReply'>()({ classhourId: id }),
}
