import type { Id } from '@/records/id'

/** The class that a student is enrolled for, with its course. */
export interface EnrolmentClass {
  classId: Id
  courseId: Id
  courseName: string
  courseType?: string
  priceStandardId?: Id
}

declare module '@/app/screens' {
  interface Screens {
    /** `tabindex`: 1 基本信息, 2 跟进记录, 3 班级信息, 4 费用信息. */
    TU42stustatus: { inputs: { enrollId: Id; stuId?: Id; tabindex?: 1 | 2 | 3 | 4 } }
    /** With `forClass` it goes on to the new student's charge for that class. */
    stuInput: {
      /** `matchId`, `geSceneApplyId`: the competition or graded exam that the student comes from. */
      inputs: { forClass?: EnrolmentClass; matchId?: Id; geSceneApplyId?: Id; returnTo?: Route }
      /** The new student's `enrollId`. */
      answer: Id
    }
  }
}
