/** What the steps of the payment wizards choose from, and what the check before a registration finds. */

import type { Id } from './id'

/** The list that a student stands in. */
export type EnrollState = '待跟进' | '在读' | '流失'

export interface WizardStudent {
  enrollId: Id
  /** The name, " | " and the alias. */
  stuName: string
  /** The first parent's phone and role. */
  tel: string
  fmRole: string
  age?: number
  sex: '男' | '女'
  portraitLink: string
  /** The student has charges. */
  isSpend: boolean
  state: EnrollState
}

export interface ClassChoice {
  classId: Id
  className: string
  classLogo: string
  classAge: string
  classTeacher: string
  classTime: string
}

/** A row of the class picker. */
export interface ChosenClass extends ClassChoice {
  courseId: Id
}

/** 1: the parent's phone is known; 2: students have the same name; 3: the student is registered already. */
export type EntryStu =
  | { type?: 0 }
  | { type: 1; stus: string[] }
  | { type: 2; sameStuNames: { stuSex: string; stuAge?: number; phone: string }[] }
  | { type: 3; enrollState: EnrollState }
