import type { FollowTaskType } from '@/records/followUp'
import type { Id } from '@/records/id'
import type { StudentInfo } from '@/records/profile'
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
    /** `selectedtype` presets the filter by the charges' state. With `hasNewStudent` an open list loads again. */
    TU4newInReadStudent: { inputs: { selectedtype?: ChargeState; hasNewStudent?: boolean } }
    TU42stustatus: {
      /**
       * `tabindex`: 1 基本信息, 2 跟进记录, 3 班级信息, 4 费用信息. `showsOtherFees`: they are unfolded there. `afterRenewal`: where
       * the renewal of a charge ends, if not here.
       */
      inputs: { enrollId: Id; tabindex?: 1 | 2 | 3 | 4; showsOtherFees?: boolean; afterRenewal?: Route }
    }
    TU421stuinfochange: {
      /** `isForMatch`: only what a competition asks for is shown. `showleftstu`: the student can be set lost. */
      inputs: { enrollId: Id; isForMatch?: boolean; showleftstu?: boolean }
      /** The profile as it is stored when the screen is left. */
      answer: StudentInfo
    }
    /** `stulist`: the students of whom two can be merged. */
    TU4211: { inputs: { stulist: readonly { enrollId: Id; stuName: string }[] } }
    TU423: { inputs: { enrollId: Id; aliasName: string } }
    TU424: { inputs: { enrollId: Id; phone: string } }
    /** `isMultiSpend`: the student has several charges, so that another can be chosen. */
    TU1311: { inputs: { enrollId: Id; stuId: Id; classChange: ClassChange; isMultiSpend?: boolean } }
    /** Shows the student's first task of the `type`; or the task `taskId`, and then leads on to other students. */
    stuFollowTask: { inputs: { enrollId: Id; type?: FollowTaskType; taskId?: Id } }
    /**
     * It goes on to the new student's charge for the class `forClass`, or with `goesOnToPay` to the enrolment wizard.
     * Else it answers who has asked, and where nobody has, lets the user choose how to go on.
     */
    stuInput: {
      /** `matchId`, `geSceneApplyId`: the competition or graded exam that the student comes from. */
      inputs: {
        forClass?: EnrolmentClass
        goesOnToPay?: boolean
        /** Opened by the FAQ assistant: "取消" leads to the recruitment tab. */
        customergo?: boolean
        matchId?: Id
        geSceneApplyId?: Id
        returnTo?: Route
      }
      /** The new student's `enrollId`. */
      answer: Id
    }
  }
}
