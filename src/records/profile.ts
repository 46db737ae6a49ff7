import type { Id } from './id'

export const idTypes = ['身份证', '香港回乡证', '澳门回乡证', '台胞证', '护照'] as const

/** What both the student's and the parent's profile say of a child. */
export interface ChildFields {
  stuName: string
  stuAliasname?: string
  /** true: a boy. */
  stuSex: boolean
  /** yyyy/MM/dd */
  stuBirthday?: string
  stuPortraitLink?: string
  addressName?: string
  addressId?: Id
  stuSchoolName?: string
  stuGradeName?: string
  stuClassName?: string
}

/** What both say of a parent. */
export interface ParentFields {
  name: string
  phone: string | number
  /** yyyy/MM/dd */
  birthday?: string
  portraitLink?: string
  addressName?: string
  addressId?: Id
}

export interface LinkedParent extends ParentFields {
  enrollFmId: Id
  enrollId?: Id
  /** true: a man. */
  sex: boolean
  /** Whether the parent has confirmed the link to the student. */
  state?: '已激活' | '未激活' | '已拒绝'
}

export interface StudentFields extends ChildFields {
  /** The enrolment teacher's alias and `orgTeacherId`. */
  enrollTeach?: string
  enrollTeachId?: Id
  originType?: string
  referrer?: string
  referrerId?: Id
  idType?: string
  idNumber?: string
  /** The student is lost. */
  leftTag?: boolean
  nationality?: string
  nation?: string
  remark?: string
  /** The usual contact. */
  firstEnrollFm?: Id
  firstEnrollFmName?: string
}

/** A student's profile. */
export interface StudentInfo extends StudentFields {
  enrollId: Id
  age?: number
  parentsInfoList?: (LinkedParent & { relationship: string })[]
}

/** A parent's profile, with all the parent's children in the institution. */
export interface FmInfo extends LinkedParent {
  /** The usual contact of the student that was asked about. */
  isFirstEnrollFm: boolean
  childrenInfoList: (ChildFields & { enrollId: Id; enrollFmId?: Id; relationship: string })[]
}
