import type { Id } from './id'

export interface Student {
  id: Id
  name: string
  aliasname: string
  /** 0 female, 1 male. */
  sex: 0 | 1
  /** yyyy/MM/dd */
  birthday: string
  portraitLink: string
  schoolName: string
  gradeName?: string
  className?: string
  idType?: string
  idNumber?: string
  nationality?: string
  nation?: string
  addressId?: Id
}

/** A student's place in one institution. */
export interface Enrollment {
  id: Id
  orgId: Id
  stuId: Id
  state: '在读' | '潜在' | '流失'
  /** The recruitment teacher who follows up. */
  followTeacherId?: Id
  originType: string
  /** The student whose parents recommended the institution. */
  referrerId?: Id
  remark?: string
  /** yyyy/MM/dd */
  createDate: string
}

export interface Parent {
  id: Id
  enrollId: Id
  name: string
  phone: string
  /** Such as 妈妈. */
  role: string
  /** Has signed in to the parents' app. */
  isActive: boolean
}
