import type { Count } from './count'
import type { Id } from './id'
import type { TeachingMode } from './transfer'

/** A teacher of the institution as its lists have them. */
export interface OrgTeacherRow {
  orgTeacherId: Id
  name: string
  /** The name used in the institution. */
  aliasname: string
  portraitLink: string
  teaPhone: string
  teacherId: Id
  /** True for a man. */
  sex: boolean
  /** The names of the teacher's permissions, and of the classes whose main teacher they are. */
  roleName?: string[]
  mainTeacher?: string[]
  /** The profile is open to the public. */
  ostensibleTag: boolean
}

/** By permission tag, whether it is held. */
export type Grant = Record<string, boolean>

export interface TaughtClass {
  classId: Id
  className: string
  /** A line for each weekly slot. */
  classTime?: string[]
  /** 1 the main teacher, 2 an assistant, 3 in another role. */
  teachType: number
}

export interface TeacherDetail extends Omit<OrgTeacherRow, 'roleName' | 'mainTeacher' | 'ostensibleTag'> {
  birthday?: string
  addressInfo?: string
  employDate?: string
  dismissTag: boolean
  grant?: Grant
  teachClassInfoList?: TaughtClass[]
  finishedClassInfoList?: TaughtClass[]
}

export interface ProfileClass {
  classId: Id
  className: string
  classPicLink: string
  courseType: TeachingMode
  startAndEndDate: string
  /** Its class hours. */
  times: Count
  stuNum: Count
}

export interface ProfileExperience {
  startAndEndDate: string
  orgName: string
  position: string
  deteilInfo: string
}

/** A teacher as the editor and the public profile have them. */
export interface TeacherProfile {
  orgteacherId: Id
  name: string
  aliasname: string
  sex: boolean
  portraitLink: string
  phone: string
  /** yyyy/MM/dd */
  birthday?: string
  employmentDate?: string
  addressId?: Id
  addressInfo?: string
  briefIntro?: string
  backgroundLink?: string
  /** Personal labels, joined by commas. */
  trait?: string
  ostensibleTag: boolean
  detailInfo?: string
  goodStudentExample?: string
  roleNameList?: string[]
  certificationTag: boolean
  classesNum: Count
  studentQtyAuto: Count
  remarkQty: Count
  photoNum: Count
  workAddress?: string
  unfinishClassList?: ProfileClass[]
  finishClassList?: ProfileClass[]
  educationExpList?: ProfileExperience[]
  trainingExpList?: ProfileExperience[]
  workExpList?: ProfileExperience[]
  newStudentWorkList: string[]
}

/** Who holds the key posts of the institution; empty where a post is vacant. */
export interface KeyPosts {
  xiaoZhangId: Id
  zhiXingXiaoZhangId: Id
  zhaoShengZhuanHuaZhuGuanId: Id
  genZhongHuiFangZhuGuanId: Id
}

/** The teachers under one letter; what is called the teacher's id here is the one in the institution. */
export interface TeacherGroup {
  tag: string
  /** Its rows are hidden. */
  fold?: boolean
  teacherBriefInfoList: {
    teacherId: Id
    name: string
    aliasName: string
    phone: string
    portraitLink: string
    hasChecked: boolean
  }[]
}
