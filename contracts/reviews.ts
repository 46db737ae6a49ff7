/** The review of what teachers wrote after their class hours; its paths lie in several modules. */

import * as v from 'valibot'
import type { ClasshourStudents, ClassResults, REStudent, ReviewedClass } from '@/records/work'
import { type Result, reads, sets } from './contract'
import { count, flag, id, text } from './fields'

const page = { page: count, num: count }
const search = { searchName: text, isFinished: flag, ...page }
const readsClasses = reads<{ classAndClasshourInfoList: ReviewedClass[] } | null>()

export default {
  /** 1: only a teaching teacher; 2: headmaster, management or academic affairs; anything else: neither. */
  '/grant/isclassteacher': reads<{ isClassTeacher: number }>()({ orgId: id, userId: id, ...page }),
  '/classes/getclassinfoandclasshourinfolistbyclassidforteacher': readsClasses({ teacherId: id, ...search }),
  '/classes/getclassinfoandclasshourinfolistbyclassidformanager': readsClasses({ orgId: id, ...search }),
  '/classhour/getclasshourinfoandstulistbyclasshouridandstuid': reads<{
    classhourInfoAndStuList: ClasshourStudents<Pick<REStudent, 'stuId' | 'stuName'>>
  }>()({ classhourId: id, stuId: v.optional(id) }),
  '/classhoursturemark/createremarkinfo': sets<Result>()({
    userId: id,
    classhourId: id,
    stuId: id,
    mark: v.optional(v.pipe(count, v.minValue(1), v.maxValue(5))),
    comment: text,
    isTeacher: flag,
  }),
  '/classstudent/getClassResultsAndEvaluation': reads<ClassResults>()({ classId: id, stuId: id }),
}
