/*
 * Reads the lessons of a class and the attendance of one lesson, and changes a single student's
 * place in it. Both writing paths name 'attendance' to `sets`.
 */
import * as v from 'valibot'
import type { ClasshourAttendance, ClasshourList } from '@/records/attendance'
import type { ClasshourStudent } from '@/records/classhour'
import { type Result, reads, sets } from '../contract'
import { flag, id } from '../fields'

/**
 * "" is a valid label. Marking attendance may leave the label out, but taking a student out must
 * send one, even if empty.
 */
const label = v.picklist(['', '临时调入', '临时调出', '临时加课', '预约试课'])

/** With `check`, a leave beyond the limit has a false `result`, and the two numbers. */
type Marked = Result & Partial<Pick<ClasshourStudent, 'qingJiaLimitNum' | 'yiQingJiaNum'>>

/**
 * Marking needs `enrollId` and the recording teacher besides the student; taking out needs
 * neither.
 */
export default {
  '/jiaowu/getClasshourList': reads<ClasshourList>()({ classId: id }),
  '/jiaowu/getClasshourAttendance': reads<ClasshourAttendance>()({ classhourId: id }),
  '/jiaowu/updateKaoQin': sets<Marked>(['attendance'])({
    classhourId: id,
    stuId: id,
    enrollId: id,
    /** Who records it. */
    teacherId: id,
    state: v.picklist(['出勤', '请假', '旷课', '未处理', '调回原课时']),
    label: v.optional(label),
    check: v.optional(flag),
  }),
  '/jiaowu/setStuOutClasshour': sets<Result>(['attendance'])({ classhourId: id, stuId: id, label }),
}
