/*
 * Puts together a student's results in a class: the main data of the class and the records
 * published about him there. The records are found lesson by lesson through his enrollment.
 */
import { dateToStr } from '@/service/values/days'
import { type Actions, Refused } from '../../context'
import { classRow } from '../../rows/classes'
import { classResult } from '../../rows/works'
import { lessonsOf } from '../../rules/classes/schedule'
import { enrollmentIn } from '../../rules/students/students'
import { workOf } from '../../rules/teaching/teaching'

export default {
  /** What was published, the latest first. */
  getClassResultsAndEvaluation({ classId, stuId }, { store, now, staffOf }) {
    const ownClass = store.classes.get(classId)
    if (!ownClass) throw new Refused('该班级已被删除')
    const member = staffOf(ownClass.orgId)
    const enrollment = enrollmentIn(store, ownClass.orgId, stuId)
    const { imgUrl, name, courseType, courseTime, courseNum } = classRow(store, ownClass, dateToStr(now))
    // A lesson without a work adds nothing, and drafts go before the rows are built. The order is
    // that of the lessons, turned around, and not that of saving.
    const remarks = lessonsOf(store, ownClass)
      .flatMap((hour) => workOf(store, hour, enrollment.id) ?? [])
      .filter(({ isDraft }) => !isDraft)
      .map((work) => classResult(store, work, member))
      .reverse()
    return { imgUrl, name, courseType, classDates: courseTime, classTime: courseNum, remarks }
  },
} satisfies Actions<'classstudent'>
