import * as v from 'valibot'
import type { ScheduleReply } from '@/records/classhour'
import { adds, reads } from './contract'
import { count, flag, id, orEmpty, text } from './fields'

const filter = v.optional(orEmpty(id))

export default {
  /** Times come in milliseconds, or as texts. */
  '/classhour/getclasshourschedule': reads<Partial<ScheduleReply<number | string>> | null>()({
    orgId: id,
    scheduleViewType: v.picklist(['机构课表', '监察课表']),
    /** "生成课表" asks for the students' names too. */
    type: v.optional(v.picklist(['', '生成课表'])),
    seachName: v.optional(text),
    /** A moment of the week in milliseconds; without one, this week. */
    selectedDate: v.optional(v.pipe(count, v.maxValue(Date.UTC(2200, 0)))),
    subject: v.optional(text),
    orgTeacherId: filter,
    classId: filter,
    subjectId: filter,
  }),
  '/classhour/changeteachertype': adds<unknown, 'truthyReply'>(['attendance'])({
    classhourId: id,
    teacherId: id,
    delete: flag,
  }),
}
