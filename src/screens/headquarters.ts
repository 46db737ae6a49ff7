import type { CourseViewer, HeadquartersCourse } from '@/records/headquarters'
import type { Id } from '@/records/id'
import type { LessonInfo } from '@/records/teaching'

type CourseItem = Pick<HeadquartersCourse, 'id' | 'name'>

declare module '@/app/screens' {
  interface Screens {
    /** `coursePackId` is the pack that is shown first. */
    headquartersLessonAdmin: { inputs: { coursePackId?: Id } }
    headquartersCourseInfo: { inputs: { courseItem: CourseItem } }
    headquartersSelectTeach: {
      inputs: {
        /** Those who distribute courseware, or those who view a course. */
        teachType: '总部教务老师' | '总部教学老师'
        title?: string
        hascheckedlist?: readonly Id[]
        /** The course that is viewed, its pack's free ports, and who needs none because they hold one already. */
        headquartersCourseId?: Id
        limitNum?: number
        coursePackGrantTeacher?: readonly Id[]
      }
      answer: CourseViewer[]
    }
    headquartersSetLesson: { inputs: { classhourId: Id } }
    headquartersLessonInfo: { inputs: { lessonItem: LessonInfo } }
    teacherHeadquartersCourseInfo: { inputs: { courseItem: CourseItem } }
  }
}
