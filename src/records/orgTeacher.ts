import type { Id } from './id'

/** A teacher of the institution as its lists have them. */
export interface OrgTeacherRow {
  orgTeacherId: Id
  name: string
  /** The name used in the institution. */
  aliasname: string
  portraitLink: string
  teaPhone: string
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
