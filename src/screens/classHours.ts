import type { AttendanceState } from '@/records/classhour'
import type { Id } from '@/records/id'
import type { TeachingPlace } from '@/records/teaching'

/** A class as the adjustment of class hours shows it. */
export interface ClassItem {
  classId: Id
  className?: string
  classAge?: string
  classTeacher?: string
  classLogo?: string
}

/** What the workspace shows of a class hour whose class it doesn't load. */
export interface AttendanceEntry {
  /** Date, weekday and times, as 2016/05/08 周日 10:00-11:00. */
  time: string
  courseName?: string
  coursePrice?: Id
  courseId?: Id
  courseType?: string
  classId?: Id
  className?: string
}

/** The class hour that a student is moved out of or into. */
export interface DateTransfer {
  /** The `stuId`s of those who stand in it already. */
  stuList?: readonly Id[]
  courseId?: Id
  courseName?: string
  coursePrice?: Id
  className: string
  /** Date, weekday and times, as 2016/05/08 周日 10:00-11:00. */
  classhourInfo: string
  classhourId: Id
  studentId?: Id
  /** Name and nickname, joined by " | ". */
  stuName?: string
  /** The student was absent. */
  notOn?: boolean
}

/** The class hour that students come into; without it the user chooses one. */
export interface TargetHour {
  classhourId?: Id
  classId?: Id
  courseId?: Id
  className?: string
  /** As 2016/05/08 周日 10:00-11:00. */
  time?: string
  /** Where the class hour was chosen: a teacher reads only his own list. */
  place?: TeachingPlace
}

interface Period {
  startDate: string
  endDate: string
}

declare module '@/app/screens' {
  interface Screens {
    /** `type` 1: the side menu closes. */
    'my.TU12': { inputs: { type?: 1 } }
    'my.REteach': { inputs: { classhourId?: Id } }
    /** `id` is the class, or "管理无班级id" for the one class hour that `kaoqingtime` describes. */
    jiaowuKaoQin: { inputs: { kaoqingtime?: AttendanceEntry } }
    /** `mainteacher` is empty where the class hour has its main teacher. */
    addTeacherAttendance: { inputs: { mainteacher?: string } }
    /** `kaoqingtime` gives the time in its heading. */
    classAttendanceEdit: { inputs: { kaoqingtime?: AttendanceEntry } }
    /** `classItem` is the class that is switched from, to which the way back leads. */
    ACHSelClass: { inputs: { classItem?: ClassItem } }
    /** `pageType` "修改班级": opened from the class, which can't be switched. */
    ACHClassHour: { inputs: ClassItem & { pageType?: '修改班级' } }
    adjustclasshour: { inputs: { className?: string } }
    ACHClassHours: { inputs: { type: '删除' | '顺延' | '调整' } }
    tempAdjustClasshour: { inputs: TargetHour }
    tempAddClasshour: { inputs: TargetHour }
    moreStuOrderTryCoursePack: { inputs: TargetHour & Required<Omit<TargetHour, 'courseId' | 'place'>> }
    /** A student's attendance in a class, or with `spendId` what one charge paid for there; `notSelf`: to read only. */
    courseInfo: { inputs: { enrollId: Id; stuId: Id; classId: Id; spendId?: Id; notSelf?: boolean } }
    TU149: {
      /** `type`: 1 transfer in, 2 transfer out, 3 extra lesson, 4 transfer with extra lesson, 5 nothing preset. */
      inputs: { type: 1 | 2 | 3 | 4 | 5; classId?: Id; dateTransfer?: DateTransfer }
    }
    /** `seltag` is the state to show; null: all. */
    kaoqingRecord: { inputs: Period & { seltag?: AttendanceState | null } }
    /** `seltag` 1: the works that were uploaded, 2: those that are missing; null: all. */
    zuopinRecord: { inputs: Period & { seltag?: 1 | 2 | null } }
  }
}
