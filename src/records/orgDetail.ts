import type { Count } from './count'
import type { Id } from './id'

export const teacherRanges = ['暂不公开', '1-5人', '5-20人', '20-50人', '50-100人', '100-500人', '500人以上']
export const studentRanges = ['暂不公开', '1-50人', '50-100人', '100-300人', '300-1000人', '1000人以上']
export const longestSlogan = 50
export const longestIntro = 600

export interface OrgDetailTeacher {
  orgTeacherId: Id
  orgTeacherName: string
  orgTeacherAliasName: string
  /** The head of enrolment. */
  isSelect: boolean
}

/** How an institution presents itself. It is saved whole, with ids in place of its courses and its head of enrolment. */
export type OrgDetail<Course = { courseId: Id }, Teacher = OrgDetailTeacher> = {
  orgId: Id
  orgName: string
  orgCode: string
  orgPhone?: string | null
  orgAddressId?: Id | null
  orgAddress?: string | null
  /** The midnight before the founding day, in milliseconds. */
  orgCreateTime?: number | null
  orgLogo?: string | null
  /** The slogan. */
  orgInfo?: string | null
  orgIntro?: string | null
  /** Its micro-site is public. */
  isOrgOpen: boolean
  orgMediaList?: { url: string }[] | null
  /** Indexes of `teacherRanges` and `studentRanges`. */
  orgTeacherNum?: number | null
  orgStuNum?: number | null
  excellentCourseList?: Course[] | null
  orgTeacherList?: OrgDetailTeacher[] | null
  enrollTeacherList?: Teacher[] | null
  trait?: string | null
  /** The user may change it. */
  orgHasGrant: boolean
}

/** An institution's micro-site. */
export interface OrgPreview {
  pageName: string
  /** It is drawn from the profile; any other is shown as its `snapshot`. */
  isFree: boolean
  snapshot?: { originUrl: string }
  orgLogo: string
  orgName: string
  /** The line under the name. */
  orgTSInfo?: string
  orgInfo?: string
  orgMediaList?: { orgMediaLink: string }[]
  orgAddress?: string
  orgPhone?: string
  excellentCourseList?: { courseLogo: string; courseName: string; courseInfo: string }[]
  watchNum: Count
  enrollNum: Count
  shareDescribe?: string
}
