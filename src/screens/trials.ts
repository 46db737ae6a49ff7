import type { Id } from '@/records/id'

declare module '@/app/screens' {
  interface Screens {
    /** With `enrollId` the student is chosen already. */
    orderTryCoursePack: { inputs: { enrollId?: Id; returnTo?: Route } }
    tryCourseChargeList: { inputs: { enrollId: Id } }
    tryCourseChargeInfo: { inputs: { enrollId: Id; tryCourseChargeId: Id } }
  }
}
