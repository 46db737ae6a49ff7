/** The kinds of values in which the older forms of courses and classes speak. */

import * as v from 'valibot'
import { count, dateTime, day, id, ids, orEmpty, text, time } from './fields'

/** HHmm; an action gets HH:mm. */
export const compactTime = v.pipe(
  text,
  v.regex(/^\d{4}$/),
  v.transform((given) => `${given.slice(0, 2)}:${given.slice(2)}`),
  time,
)

export const lessonCount = v.pipe(count, v.minValue(1))
export const ages = { ageMin: v.pipe(count, v.maxValue(99)), ageMax: v.pipe(count, v.maxValue(99)) }

export const leaveRule = {
  absenceRule: v.picklist([0, 1, 2, 3]),
  /** -1 without a limit. Each limit is null under a rule that doesn't have it. */
  extensionLimit: v.nullable(v.union([v.literal(-1), v.pipe(count, v.minValue(1), v.maxValue(30))])),
  remediationLimit: v.nullable(count),
}

export const weekday = v.pipe(text, v.regex(/^周[一二三四五六日]$/))
/** A row for each day of a weekly slot. */
export const timetableList = v.array(v.strictObject({ weekday, beginTime: compactTime, endTime: compactTime }))
export const remediationTimetableList = v.array(
  v.strictObject({ beginTime: compactTime, endTime: compactTime, classDate: v.union([day, dateTime]) }),
)

export const olderClassForm = v.strictObject({
  courseId: id,
  name: text,
  times: lessonCount,
  courseType: v.picklist([1, 2, 3, 4, 5]),
  classroomId: id,
  startDate: dateTime,
  endDate: dateTime,
  timetableList,
  remediationTimetableList,
  mainTeacherId: id,
  subTeacherId: orEmpty(id),
  ...ages,
  subjectId: v.literal(''),
  stuIdList: v.optional(ids),
  classAuxTeacherIdList: ids,
  absenceLimit: v.null(),
  ...leaveRule,
})

export type OlderClassForm = v.InferInput<typeof olderClassForm>
