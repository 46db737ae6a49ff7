import type { Id } from './id'

/** What became of a pack since its standard was opened; absent on one that stands as the service sent it. */
export type ChangeMark = '新增' | '修改' | '删除'

/** One way of buying a course. */
export interface PricePack {
  id?: Id
  name: string
  buyNum: string | number
  giveNum: string | number
  /** "无期限", or a number with "年", "月" or "日". */
  validTime: string
  originalPrice: string
  price: string
  /** "不限次数", "不可请假", or "1" to "30". */
  leaveNum: string
  stuPayLimit: '不限' | '限新生' | '限老生'
  hasMaterialCost: boolean
  hasSee: boolean
  remarks: string
  type?: ChangeMark
  /** Created, and not yet confirmed into the standard's list. */
  firstAdd?: boolean
}

/** What a course charges. */
export interface ClassPriceStand {
  id?: Id
  orgId?: Id
  name: string
  isEnable: boolean
  singleTryCoursePrice: string
  unitPriceStandard: string
  tryCoursePack: { id?: Id; name: string; type?: ChangeMark; firstAdd?: boolean; [field: string]: unknown }[]
  pricePack: PricePack[]
  remarks: string
  /** A course that uses the standard is running. */
  isOpenCourse?: boolean
}
