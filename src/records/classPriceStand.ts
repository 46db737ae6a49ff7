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

/** A standard whose courses a combined trial pack can be used for. */
export interface ComboEntry {
  id: Id
  /** The stored link between pack and standard. */
  comboId?: Id
  name: string
  unitPrice: string | number
  /** Class hours of the pack that may be used under this standard: "不限", or "1" to "99". */
  classhourNum: string
  type?: ChangeMark
  /** The standard that the pack is created in. */
  noDel?: boolean
}

/** A number of trial lessons at one price. */
export interface TryCoursePack {
  id?: Id
  name: string
  classhourNum: string | number
  /** As of a price pack. */
  validTime: string
  price: string
  remarks: string
  /** Only a combined pack has it. */
  combo?: ComboEntry[]
  /** The links that were removed since the standard was opened. */
  delCombo?: Id[]
  /** The combined pack no longer applies to the standard that is edited. */
  isHide?: boolean
  type?: ChangeMark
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
  tryCoursePack: TryCoursePack[]
  pricePack: PricePack[]
  remarks: string
  /** A course that uses the standard is running. */
  isOpenCourse?: boolean
}

/** A course's fee standard in the lists. */
export interface PriceStandardRow {
  id: Id
  name: string
  unitPrice: number
  isEnable: boolean
  /** The names of its packs, and of the courses that use it. */
  tryPacks: string[]
  pricePacks: string[]
  courses: string[]
  /** Only older records have these. */
  auditionPrice?: number
  coursePrice?: number
  preferencePolicy?: string
  times?: number
}

/** A price pack in the older form. */
export interface PriceTable {
  id?: Id
  name: string
  classHour: number
  /** A number with "日", "月" or "年"; "0月" without a limit. */
  time: string
  price: string | number
  /** The material is included. */
  isInclude: boolean
}

/** A course's fee standard in the older form. */
export interface OlderStandard {
  name: string
  /** Of a class hour, and of a trial lesson. */
  price: string | number
  auditionPrice?: string | number
  priceList?: PriceTable[]
  remark?: string
}
