import type { Id } from '@/records/id'
import type { LessonInfo, NamedClasshour, SummaryStudent } from '@/records/teaching'

declare module '@/app/screens' {
  interface Screens {
    /** `courseName` is the class's name; `date` the day and the times, as 2016/05/08 10:00-11:00. */
    keqianyugao: { inputs: { classhourId: Id; courseName?: string; courseIco?: string; theme?: string; date?: string } }
    /** `stuId` is the student who is shown first. */
    GU611evateach: { inputs: { classhourId: Id; stuId?: Id; returnTo?: Route } }
    batchComment: { inputs: { classhourId: Id; stuList: readonly SummaryStudent[] } }
    homework: { inputs: NamedClasshour }
    zuoye: { inputs: { classhourId: Id } }
    zuoyeInfo: { inputs: { classhourId: Id } }
    headquartersSetLesson: { inputs: { classhourId: Id } }
    headquartersLessonInfo: { inputs: { lessonItem: LessonInfo } }
    /** `isOwn`: only the teacher's own class hours. */
    teacherClasshourCount: { inputs: { isOwn?: boolean } }
  }
}
