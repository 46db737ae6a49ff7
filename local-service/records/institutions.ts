import type { AddressDetail } from '@/records/address'
import type { FamilyNewsSetUp } from '@/records/familyNews'
import type { NewsSetUp } from '@/records/newsSetUp'
import type { Id } from './id'

export interface User {
  id: Id
  phone: string
  /** SHA-1 digest of the password, in hexadecimal. */
  pwd: string
  mail: string
  posterText: string
  isIosAuditAccount: boolean
  /** An institution has made the account, and nobody has signed in to it yet. */
  isUnclaimed?: boolean
  /** The institution of the last sign-in. */
  currentOrgId?: Id
  /** 1 once the guide to the week schedule was seen. */
  scheduleGuide?: number
}

export interface Address extends AddressDetail {
  id: Id
  /** The user who entered it. */
  userId?: Id
}

export interface Org {
  id: Id
  name: string
  logoLink: string
  addressId: Id
  number: string
  inviteCode: string
  headMasterId: Id
  isOpenPay: boolean
  miniWebSite: string
  posterWebSite: string
  originTypeList: string[]
  currentGeOfficeId?: Id
  /** Members who may distribute the courseware of the headquarters; absent where there is none. */
  coursewareTeacherIds?: Id[]
  /** Where that courseware opens: a point in degrees, and the metres around it. */
  campus?: { latitude: number; longitude: number; secretRadius: number }
  /** Which duties beside the attendance make a class hour done; only the summary when absent. */
  supervision?: { isCourseFront: boolean; isCourseAfter: boolean }
  /** What parents are shown and told; the service's standard when absent. */
  familyNews?: FamilyNewsSetUp
  /** Nothing is public while it is absent. */
  publicity?: Publicity
  /** Addresses of the pictures of its rooms, in their order. */
  photos?: string[]
  /** How often parents have opened its micro-site, and have booked there. */
  siteViews?: number
  siteBookings?: number
  /** The picture of a micro-site that was designed for it, in place of the one drawn from its profile. */
  siteSnapshot?: string
  /** Milliseconds. */
  registeredAt?: number
  /** The institution that invited it to the app. */
  inviterOrgId?: Id
  /** The bytes for uploads that it was given at its registration; 2 GB when absent. */
  storageSpace?: number
  /** How many text messages were sent at its cost. */
  smsSent?: number
  /** The slides that its teachers see after the sign-in. */
  advertisement?: { url: string; countDown?: number; switchDown?: number; isClick?: boolean; jumpRoute?: string }[]
}

/** What an institution tells parents about itself. */
export interface Publicity {
  isOpen: boolean
  slogan: string
  intro: string
  /** Milliseconds. */
  foundedAt?: number
  /** Indexes of the ranges that its size is told in. */
  teacherRange: number
  studentRange: number
  courseIds: Id[]
  /** The member who is in charge of enrolment. */
  enrollTeacherId?: Id
}

/** An institution asks a teacher to join, under these names; it is removed with the answer. */
export interface Invitation {
  id: Id
  orgId: Id
  teacherId: Id
  name: string
  aliasname: string
}

export interface Brand {
  id: Id
  name: string
  img: string
}

export interface BrandApplication {
  id: Id
  orgId: Id
  brandId: Id
  state: '已申请' | '已加入' | '已拒绝'
}

/** A person who teaches; a member of any number of institutions. */
export interface Teacher {
  id: Id
  userId: Id
  name: string
  aliasname: string
  sex: 0 | 1
  /** yyyy/MM/dd */
  birthday?: string
  portraitLink: string
  /** Where they live, and where they teach. */
  addressId?: Id
  teachingAddressId?: Id
  /** yyyy/MM/dd */
  teachesSince?: string
  /** Of the public profile. */
  isPublic?: boolean
  backgroundLink?: string
  signature?: string
  selfIntroduction?: string
  goodStudentExample?: string
  /** Personal labels, joined by commas. */
  trait?: string
  /** How many students they say they have taught: 0 untold, up to 5 for more than a thousand. */
  studentQtyManualType?: number
  experiences?: Experience[]
  /** Addresses of pictures. */
  album?: string[]
  /** Institutions that may not add them. */
  blockedOrgIds?: Id[]
  /** What institutions have decided about them since they last looked. */
  orgNotices?: string[]
  /** Their identity was verified. */
  isCertified?: boolean
}

export interface Experience {
  id: Id
  /** 1 education, 2 work, 3 training. */
  type: 1 | 2 | 3
  /** Milliseconds. */
  startTime: number
  endTime: number
  orgName: string
  position: string
  detailInfo: string
}

export interface OrgTeacher {
  id: Id
  orgId: Id
  teacherId: Id
  name: string
  aliasname: string
  phone: string
  /** The permission tags that are held. */
  tags: string[]
  /** The day of entry, yyyy/MM/dd. */
  employmentDate?: string
  isDismissed: boolean
  isKaoJiAdmin: boolean
  /** The notification switches that were ever set. */
  newsSetUp?: Partial<NewsSetUp>
}
