import type { Id } from './id'

export interface ClassHour {
  id: Id
  classId: Id
  /** yyyy/MM/dd */
  date: string
  /** HH:mm */
  startTime: string
  endTime: string
  roomId?: Id
  /** Only a "正常" class hour counts as a lesson of its class. */
  state: '正常' | '已顺延' | '已删除' | '已调走'
  /** The day it was moved to. */
  movedTo?: string
  /** A make-up lesson: only those who are brought into it take part, not the class's own students. */
  isMakeUp?: boolean
  /** Who was due, where the class has been handed over since. */
  formerTeachers?: { mainTeachId: Id; pkTeachId?: Id }
  theme: string
  /** The teacher's own texts, before and after the lesson. */
  handout?: string
  notes?: string
  /** The lesson of the headquarters that is attached. */
  lessonId?: Id
}

/** A teacher who signed in for a class hour. */
export interface TeacherAttendance {
  id: Id
  classhourId: Id
  orgTeacherId: Id
  role: '主课老师' | '助教老师'
}

export interface StudentAttendance {
  id: Id
  classhourId: Id
  enrollId: Id
  state: '出勤' | '请假' | '旷课' | '未处理'
  /** "临时调入", "临时调出", "临时加课", "预约试课" or empty. */
  label: string
  chargeId?: Id
  /** Taken from the charge by this mark. */
  hours: number
  /** What a booked trial lesson takes from a trial charge, and under which of its fee standards. */
  trial?: { chargeId: Id; standardId: Id; hours: number }
  /** Who recorded the mark. */
  orgTeacherId?: Id
  /** The class hour that a student who was moved came from or went to. */
  otherClasshourId?: Id
  /** Taken off this class hour. */
  isRemoved?: boolean
  /** What the parents said before the lesson. */
  parentAnswer?: { comes: boolean; reason: string }
}
