import type { IntakeBase, PlainChargeForm } from '#contracts/intakeFields'
import type { OlderClassForm } from '#contracts/olderClassFields'
import type { Id } from '@/records/id'
import type { AuditionClasshour } from '@/records/intake'
import type { ChargeState } from '@/records/student'
import type { ChosenCourse } from './pickers'
import type { EnrolmentClass } from './students'

declare module '@/app/screens' {
  interface Screens {
    /** `selectedtype` presets the filter by the state of the charges, `courseId` keeps the list to one course. */
    TU4enrolstudent: { inputs: { selectedtype?: ChargeState; courseId?: Id } }
    TU131: { inputs: { enrollId: Id; stuId: Id } }
    TU43browsecharge: { inputs: { enrollId: Id; stuId: Id; returnTo?: Route } }
    TU441SelectClass: {
      /** `classList`: those that come ticked. */
      inputs: { enrollId: Id; courseId: Id; chargeId: Id; classList?: readonly Id[] }
      answer: { classList: Id[]; classNameList: string[] }
    }
    TU431newcharge: {
      inputs: {
        payPricestandardId: Id
        payChargeName?: string
        enrollId?: Id
        /** In place of `enrollId`, for a student who isn't registered yet. */
        newStudent?: { stuName: string; payUserName: string }
        /** With a course it enrols the student itself; without, it books nothing and answers its form. */
        courseId?: Id
        classId?: Id
        returnTo?: Route
      }
      answer: PlainChargeForm
    }
    TU422insertcomrecord: {
      inputs: {
        /** The student whose intent is recorded; without one, the student who was opened last. */
        enrollId?: Id
        stuName?: string
        /** A student and a parent who are registered together with the intent. */
        entryStuData?: { baseData: IntakeBase; isUpload: boolean }
        /** The intent whose status is changed. */
        courseRecord?: ChosenCourse & { enrollCourseId: Id; enrollStatus: string }
        /** The class that the student pays for; course, status and class are then fixed. */
        forClass?: EnrolmentClass & { className: string }
        /** On a return: the form of a class that is made on saving. */
        classData?: OlderClassForm
        /** On a return: a class that is assigned as well. */
        addedClass?: { classId: Id; className: string }
      }
    }
    TU4221SelectAudition: {
      /** `type`: 2 for a trial that is booked, 3 for one that was taken. With `classId`, that class's coming lessons. */
      inputs: { id: Id; type: 2 | 3; classId?: Id }
      answer: AuditionClasshour
    }
  }
}
