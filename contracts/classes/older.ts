import * as v from 'valibot'
import type { OlderClass, OlderClassRow, OlderPlan } from '@/records/olderClass'
import { adds, reads, sets } from '../contract'
import { count, dashedDay, dateTime, id, orEmpty, text, time } from '../fields'
import {
  ages,
  leaveRule,
  lessonCount,
  olderClassForm,
  remediationTimetableList,
  timetableList,
  weekday,
} from '../olderClassFields'

/** What was changed last; the other values of the schedule are fitted to it. */
const planFields = ['classTimetableIdList', 'times', 'startDate', 'endDate'] as const

const openPlan = { times: v.optional(lessonCount), startDate: v.optional(dateTime), endDate: v.optional(dateTime) }
const period = { startDate: dashedDay, endDate: dashedDay }

export default {
  '/classes/classesgetbyordertypeandselectmethod': reads<{ classInfoList?: OlderClassRow[] }>()({
    orgId: id,
    courseType: v.literal(''),
    subjectId: orEmpty(id),
    name: text,
    page: lessonCount,
    num: count,
    courseId: orEmpty(id),
    minAge: count,
    maxAge: count,
    /** 1 by the start, 2 by name, 3 by rising and 4 by falling ages. */
    orderType: v.picklist([1, 2, 3, 4]),
  }),
  '/classes/getstartdateandenddatebystartdateandclasstimetable': reads<OlderPlan>()({
    courseId: id,
    field: v.optional(v.picklist(planFields)),
    timetableList: v.array(v.strictObject({ weekday, beginTime: time, endTime: time })),
    ...openPlan,
  }),
  /** Whether a make-up time lies on a lesson. */
  '/classes/istimerepeat': reads<{ repeat?: boolean } | null>()({
    ...openPlan,
    timetableList,
    remediationTimetableList,
  }),
  '/classes/createclassdetail': adds<unknown, 'anyReply'>(['classes', 'classHours', 'students'])(olderClassForm),
  '/classes/getclassinfoforchange': reads<{ getClassInfoForChange: OlderClass }>()({
    orgId: id,
    classId: id,
    orgTeacherId: id,
  }),
  /** All but the schedule, which `updateclassdetail` changes. */
  '/classes/updateclassinfo': sets<unknown, 'anyReply'>(['classes'])({
    classId: id,
    className: text,
    ...period,
    classroomId: orEmpty(id),
    mainTeacherId: id,
    subTeacherId: v.nullable(id),
    ...ages,
    ...leaveRule,
  }),
  '/classes/updateclassdetail': sets<OlderPlan, 'endDate'>(['classHours'])({
    classId: id,
    timetableList,
    remediationTimetableList,
    times: lessonCount,
    ...period,
    field: v.picklist([...planFields, 'remediationTimetableList']),
  }),
}
