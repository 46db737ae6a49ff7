/*
 * Describes the form of a new class and turns it into the request that creates it. `emptyForm`
 * gives the starting state, the page and its schedule functions fill it, and `requestOf` checks it
 * at the end. That function returns either the request or a text to show, so callers tell the two
 * apart by type.
 */
import type { OlderClassForm } from '#contracts/olderClassFields'
import type { MakeupTime } from '@/records/classInfo'
import type { Id } from '@/records/id'
import type { AbsenceRule } from '@/records/olderClass'
import type { TeachingMode } from '@/records/transfer'
import type { ChosenCourse } from '@/screens/pickers'
import { hasMakeups, leaveRuleOf } from '@/service/classes/leaveRules'
import {
  type Ages,
  idsOf,
  makeupClash,
  remediationListOf,
  type Schedule,
  type Teachers,
  timetableListOf,
} from '../olderFields'

export interface Form extends Schedule {
  course?: ChosenCourse
  mode?: TeachingMode
  name: string
  rule?: AbsenceRule
  /** 0 without a limit. */
  postponements: number
  /**
   * The number of rows the editor opens with while `makeups` is empty; it can come from the
   * course.
   */
  makeupCount: number
  /**
   * Holds only rows that passed the checks of the editor.
   */
  makeups: MakeupTime[]
  /** The last check found a make-up time on a lesson. */
  hasClash: boolean
  venue?: { id: Id; name: string }
  ages?: Ages
  teachers: Teachers
  stuIdList?: Id[]
}

/**
 * A function, so that no two forms share their arrays.
 */
export const emptyForm = (): Form => ({
  name: '',
  slots: [],
  times: '',
  startDate: '',
  endDate: '',
  postponements: 0,
  makeupCount: 0,
  makeups: [],
  hasClash: false,
  teachers: { 1: [], 2: [], 3: [] },
})

export const noCourse = '请选择所属课程'

/** What creates the class, or the first thing that is wrong with the form. */
export function requestOf(form: Form): OlderClassForm | string {
  // The checks run in a fixed order and stop at the first fault, so the user gets one message at a
  // time.
  const { course, mode, rule, times, venue, ages, teachers, startDate, endDate } = form
  const name = form.name.trim()
  if (!course || !mode || rule === undefined) return noCourse
  if (!name) return '请输入班级名称'
  // Measured after trimming, so spaces around the name don't count.
  if (name.length > 10) return '班级名称过长,请不要超过10个字符'
  if (!times) return '请输入课时数量'
  if (!form.slots.length) return '请设置时间表'
  if (!startDate) return '请输入开课日期'
  if (!endDate) return '请输入结课日期'
  // Comparing text works because yyyy/MM/dd has a fixed width: "2026/12/31" sorts before
  // "2027/01/02".
  if (startDate > endDate) return '开课时间不能迟于结课时间'
  if (!venue) return '请选择上课地点'
  if (!ages) return '请选择适龄范围'
  if (!teachers[1].length) return '请选择主课老师'
  if (form.hasClash) return makeupClash
  if (hasMakeups(rule) && !form.makeups.length) return '请设置补课时间表'
  // Make-up times left over from an earlier course stay in the form but aren't sent if the rule
  // has none.
  return {
    courseId: course.courseId,
    name,
    times,
    courseType: mode,
    classroomId: venue.id,
    startDate: new Date(startDate),
    endDate: new Date(endDate),
    timetableList: timetableListOf(form.slots),
    remediationTimetableList: hasMakeups(rule) ? remediationListOf(form.makeups) : [],
    mainTeacherId: teachers[1][0].id,
    subTeacherId: teachers[2][0]?.id ?? '',
    ageMin: ages[0],
    ageMax: ages[1],
    subjectId: '',
    stuIdList: form.stuIdList,
    classAuxTeacherIdList: idsOf(teachers[3]),
    absenceLimit: null,
    ...leaveRuleOf(rule, form.postponements, form.makeups.length),
  }
}
