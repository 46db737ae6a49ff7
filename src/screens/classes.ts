import type { ClassRow, ClassType } from '@/records/classInfo'
import type { CourseRow } from '@/records/course'
import type { Id } from '@/records/id'

/** What the opener has chosen for a new class already. */
export interface ClassPreset {
  newClassType?: ClassType
  /** From "交流记录" and "缴费报名" the class is for one student, and its course is fixed. */
  addSource?: '大课表' | '交流记录' | '缴费报名' | '课程列表' | '筛选课程' | '集中补课'
  courseId?: Id
  className?: string
  roomId?: Id
  /** One character, as "六". */
  week?: string
}

declare module '@/app/screens' {
  interface Screens {
    /** The list that the beginner's guide leads to. */
    'my.jiaowuMain': { inputs: { guideAddClass?: boolean; guideAddCourse?: boolean } }
    addCourse: { inputs: { returnTo?: Route }; answer: CourseRow }
    updateCourse: { inputs: { courseId: Id } }
    addClass: { inputs: ClassPreset & { returnTo?: Route }; answer: ClassRow }
    updateClass: { inputs: { classId: Id } }
    addnewclassroom: { answer: Id }
  }
}
