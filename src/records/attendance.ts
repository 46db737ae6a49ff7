import type { Classhour, ClasshourStudent } from './classhour'
import type { CourseType } from './course'
import type { Id } from './id'
import type { Lesson } from './teaching'

/** A teacher who signed in for a class hour. */
export interface SignedInTeacher {
  id: Id
  name: string
  img: string
}

/** Who teaches a class hour, and how each student attends it. */
export interface ClasshourAttendance {
  teachList: { mainTeacher: SignedInTeacher | null; matchTeacher: SignedInTeacher[] }
  stuList: ClasshourStudent[]
}

/** A class hour in the workspace, with the data of each tab once it is loaded. */
export interface WorkspaceClasshour extends Classhour, Lesson {
  mid?: ClasshourAttendance
}

/** The class hours of a class, and what their workspace needs to know of the course. */
export interface ClasshourList {
  courseId: Id
  courseType: CourseType
  courseName: string
  /** Address of a picture. */
  courseIco: string
  /** Yuan for a class hour. */
  coursePrice: number
  classhourList: WorkspaceClasshour[]
}
