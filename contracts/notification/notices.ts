import * as v from 'valibot'
import {
  type CourseClasses,
  type SentNoticeRow,
  type StudentGroups,
  stuStatuses,
  type TeacherGroups,
} from '@/records/notice'
import { adds, type Result, reads } from '../contract'
import { count, id, ids, mediaItem, text } from '../fields'

export default {
  /** Everybody whom a notice can go to, and the classes to filter them by. */
  '/notification/getSendSotificationList': reads<TeacherGroups & StudentGroups & { classAndCourse: CourseClasses[] }>()(
    { orgId: id },
  ),
  '/notification/FilterTeacherList': reads<TeacherGroups | null>()({ orgId: id, classId: ids }),
  /** An empty `classId` leaves nobody out. */
  '/notification/FilterStudentList': reads<StudentGroups | null>()({
    orgId: id,
    classId: ids,
    minage: count,
    maxage: count,
    stuStatus: v.picklist(stuStatuses),
  }),
  /** The sender tells the institution. */
  '/notification/sendToTeacAndStu': adds<Partial<Result>, 'anyReply'>(['notices'])({
    orgTeacherId: id,
    article: v.pipe(text, v.maxLength(1000)),
    subject: v.pipe(text, v.maxLength(20)),
    teacherList: ids,
    stuList: ids,
    medias: v.pipe(v.array(mediaItem), v.maxLength(9)),
    links: v.array(text),
  }),
  '/notification/getSendMail': reads<{ mailDetailList?: SentNoticeRow[]; totalNum?: number }>()({
    orgId: id,
    page: count,
    num: count,
  }),
  '/notification/getRecNotificationList': reads<TeacherGroups & StudentGroups>()({ orgId: id, id }),
  /** `cardNum` counts from 1. Any truthy reply confirms. */
  '/notification/sendBirthdayWishes': adds<unknown, 'truthyReply'>()({ orgId: id, stuList: ids, cardNum: count }),
}
