/*
 * Covers the follow-up of a student: his teacher, his labels, the tags for running off, his status
 * and the records of contact. Labels and tags are both added by a short name and answer an id, but
 * a label is deleted by its text and a tag by its id. A caller must therefore keep the id of a tag
 * that it adds.
 */
import * as v from 'valibot'
import type { RunOffTag } from '@/records/followUp'
import type { Id } from '@/records/id'
import type { StudentLabel } from '@/records/student'
import { adds, reads, sets } from '../contract'
import { pictures } from '../feeFields'
import { day, flag, id, ids, orEmpty, text } from '../fields'

/**
 * The bound is inclusive, so 300 characters fit a limit of 300.
 */
const upTo = (length: number) => v.pipe(text, v.maxLength(length))
/**
 * Refuses the empty text, which the length limit alone lets through, so a name has 1 to 10
 * characters.
 */
const shortName = v.pipe(upTo(10), v.nonEmpty())

/**
 * In the status change both forms are strict, so a request that mixes them fits neither and fails.
 * With an `enrollId`, the course and its status may only be absent or empty; with an empty one,
 * `leftTag` must be empty too and a course id is required. `validStatus` also differs: a word in
 * the first form, a flag in the second.
 */
export default {
  '/newEnroll/changeStuEnrollTeacher': sets<unknown, 'anyReply'>(['students'])({ teacherId: id, enrollId: id }),

  '/newEnroll/getStuLabels': reads<{ labels: StudentLabel[] }>()({ orgId: id }),
  '/newEnroll/setStuLabels': sets<unknown, 'anyReply'>()({ orgId: id, enrollId: id, labels: ids }),
  '/newEnroll/addStuLabel': sets<{ id: Id }, 'id'>()({ orgId: id, label: shortName }),
  '/newEnroll/delStuLabel': sets<unknown, 'anyReply'>()({ orgId: id, label: text }),

  '/newEnroll/getRunOffTagList': reads<{ runOffTags: RunOffTag[] }>()({ orgId: id }),
  '/newEnroll/addRunOffTag': sets<{ id: Id }, 'id'>()({ orgId: id, content: shortName }),
  '/newEnroll/delRunOffTag': sets<unknown, 'truthyReply'>()({ orgId: id, runOffTagId: id }),

  /** Changes a student, or with an empty `enrollId` his interest in a course. Any truthy reply is a success. */
  '/newEnroll/updateEnrollStatusOrOriginType': sets<unknown, 'truthyReply'>(['classes', 'students'])(
    v.union([
      v.strictObject({
        enrollId: id,
        leftTag: flag,
        /** "无标签" and the empty text both say none. */
        runOffTag: v.optional(text),
        runOffReason: v.optional(upTo(300)),
        isOutOfClass: v.optional(flag),
        validStatus: v.optional(v.picklist(['有效', '无效'])),
        isAgainFollow: v.optional(flag),
        enrollCourseId: v.optional(v.literal('')),
        enrollStatus: v.optional(v.literal('')),
      }),
      v.strictObject({
        enrollId: v.literal(''),
        leftTag: v.literal(''),
        enrollCourseId: id,
        enrollStatus: v.literal('无意向'),
        validStatus: flag,
      }),
    ]),
  ),

  '/newEnroll/updateEnrollFollowUpRecord': adds<unknown, 'anyReply'>(['students'])({
    enrollId: id,
    orgTeacherId: id,
    content: upTo(600),
    contentNext: v.optional(upTo(100)),
    endTime: v.optional(orEmpty(day)),
    /** The same pictures twice. */
    followMedias: v.array(v.strictObject({ type: v.literal('1'), url: text })),
    taskMedias: pictures(3),
  }),
}
