import * as v from 'valibot'
import type { ClassInfo, ClassPlan, ClassRow, DateLimits, VenueCheck } from '@/records/classInfo'
import { studentCharges } from '../classstudent'
import { adds, reads, sets } from '../contract'
import { ageRange, count, day, flag, id, ids, text, time } from '../fields'
import { olderClassForm } from '../olderClassFields'

const week = v.array(v.pipe(text, v.regex(/^[一二三四五六日]$/)))
const makeupTimes = v.array(v.strictObject({ date: day, startTime: time, endTime: time }))

const plan = {
  courseTimes: v.array(v.strictObject({ week, startTime: time, endTime: time })),
  courseTotalNum: v.pipe(count, v.minValue(1)),
  startDate: day,
  endDate: day,
}

/** The values of a plan that are set, and the name of the one that was changed. */
const planChange = {
  updatePro: v.picklist(['courseTimes', 'courseTotalNum', 'startDate', 'endDate']),
  ...v.partial(v.object(plan)).entries,
}

const basics = { courseId: id, name: text, age: ageRange, roomId: id, mainTeachId: id }

const classForm = v.strictObject({
  orgId: id,
  ...basics,
  ...plan,
  pkTeachId: v.nullable(id),
  pkTeachName: text,
  bxTeachId: v.nullable(ids),
  bxTeachName: v.array(text),
  classType: v.picklist(['常规班级', '主题活动']),
  courseMinusNum: count,
  makeupTimes: v.nullable(makeupTimes),
  stuIds: studentCharges,
  checkClassroom: flag,
})

/** With `checkClassroom` a write stores nothing, and answers only who else has the venue. */
type OrCheck<Reply> = (Reply & VenueCheck) | VenueCheck | null

export default {
  '/jiaowu/getClassList': reads<{ classList: ClassRow[] }>()({ orgId: id }),
  /** The classes that the feed can be searched by. */
  '/jiaowu/getHpSearchClassList': reads<{ classList: ClassRow[] }>()({ orgId: id }),
  '/jiaowu/getClass': reads<ClassInfo>()({ classId: id }),
  '/jiaowu/checkClassName': reads<{ hasSameName: boolean }>()({
    orgId: id,
    className: text,
    startDate: day,
    endDate: day,
  }),
  /** Of each make-up time, whether it lies on a lesson. */
  '/jiaowu/checkMakeupTimes': reads<{ checkResult: boolean[] }>()({ makeupTimes, ...plan }),
  '/jiaowu/classCreateLink': reads<ClassPlan>()({ courseId: id, ...planChange }),
  '/jiaowu/createClass': adds<OrCheck<ClassRow>, 'truthyReply'>(['classes', 'classHours', 'students'])(
    v.union([classForm, olderClassForm]),
  ),
  '/jiaowu/classUpdateLink': sets<OrCheck<ClassPlan & DateLimits>, 'truthyReply'>(['classes'])({
    classId: id,
    ...planChange,
    checkClassroom: flag,
  }),
  /** One field at a time. */
  '/jiaowu/updateClass': sets<OrCheck<ClassRow>, 'truthyReply'>(['classes'])({
    classId: id,
    ...v.partial(
      v.object({
        ...basics,
        /** -1 takes the assistant away. */
        pkTeachId: v.union([v.literal(-1), id]),
        bxTeachId: ids,
        fullClassNum: count,
        isOpen: flag,
        makeupTimes,
        checkClassroom: v.literal(true),
      }),
    ).entries,
  }),
  '/jiaowu/deleteClassAllStu': sets<unknown, 'anyReply'>(['classes', 'students'])({ classId: id }),
}
