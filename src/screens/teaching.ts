import type { Id } from '@/records/id'
import type { NamedClasshour, SummaryStudent } from '@/records/teaching'

declare module '@/app/screens' {
  interface Screens {
    /** `courseName` is the class's name; `date` the day and the times, as 2016/05/08 10:00-11:00. */
    keqianyugao: { inputs: { classhourId: Id; courseName?: string; courseIco?: string; theme?: string; date?: string } }
    /** Who is shown first; `type` is the kind of the record, for one on trial can have the id of another student. */
    GU611evateach: { inputs: { classhourId: Id; stuId?: Id; type?: number; returnTo?: Route } }
    batchComment: { inputs: { classhourId: Id; stuList: readonly SummaryStudent[] } }
    homework: { inputs: NamedClasshour }
    homeworkinfo: { inputs: { classhourId: Id; stuId?: Id } }
    evaluationInfo: { inputs: { classhourId: Id; stuId: Id } }
    /** `noticesRemindsType` 1: opened by a push, so that it is left for the home page. */
    zuoye: { inputs: { classhourId: Id; noticesRemindsType?: 1 | 2 } }
    zuoyeInfo: { inputs: { classhourId: Id } }
    /** `isOwn`: only the teacher's own class hours. */
    teacherClasshourCount: { inputs: { isOwn?: boolean } }
  }
}
