import type { FollowTaskType } from '@/records/followUp'
import type { Id } from '@/records/id'
import type { ChargeState } from '@/records/student'

/** The class that a student is enrolled for, with its course. */
export interface EnrolmentClass {
  classId: Id
  courseId: Id
  courseName: string
  courseType?: string
  priceStandardId?: Id
}

/** The class that a student leaves for another, with the charge that is linked to it. */
export interface ClassChange {
  changeBeforeClassId: Id
  changeBeforeClassName: string
  chargeId: Id
  chargeName: string
}

declare module '@/app/screens' {
  interface Screens {
    /** `selectedtype` presets the filter by the state of the charges. */
    TU4newInReadStudent: { inputs: { selectedtype?: ChargeState } }
    /** `tabindex`: 1 基本信息, 2 跟进记录, 3 班级信息, 4 费用信息. */
    TU42stustatus: { inputs: { enrollId: Id; tabindex?: 1 | 2 | 3 | 4 } }
    TU421stuinfochange: { inputs: { enrollId: Id } }
    TU423: { inputs: { enrollId: Id; aliasName: string } }
    TU424: { inputs: { enrollId: Id; phone: string } }
    /** `isMultiSpend`: the student has several charges, so that another can be chosen. */
    TU1311: { inputs: { enrollId: Id; stuId: Id; classChange: ClassChange; isMultiSpend?: boolean } }
    /** With `enrollId` only that student's tasks, from the first of the `type` on. */
    stuFollowTask: { inputs: { enrollId?: Id; type?: FollowTaskType } }
    /** With `forClass` it goes on to the new student's charge for that class. */
    stuInput: {
      /** `matchId`, `geSceneApplyId`: the competition or graded exam that the student comes from. */
      inputs: { forClass?: EnrolmentClass; matchId?: Id; geSceneApplyId?: Id; returnTo?: Route }
      /** The new student's `enrollId`. */
      answer: Id
    }
  }
}
