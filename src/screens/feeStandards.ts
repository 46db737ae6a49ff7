import type { PricePack, PriceStandardRow, TryCoursePack } from '@/records/classPriceStand'
import type { Id } from '@/records/id'

/** What a pack's editor knows of the standard that the pack belongs to. */
export interface PackSetting {
  /** Names that the pack may not take. */
  noRepeatName: string[]
  editPriceId?: Id
  /** The institution's standards, to which a pack can be copied. */
  priceStandList?: PriceStandardRow[]
  unitPriceStandard?: Id
  /** The standard has changes that aren't saved. */
  isStandardChanged?: boolean
}

declare module '@/app/screens' {
  interface Screens {
    /** A new standard without `editPriceId`; answers the id of the one that was saved. */
    addPricestandard: {
      inputs: { editPriceId?: Id; canDel?: boolean; priceStandList?: PriceStandardRow[] }
      answer: Id
    }
    editOtherPrice: { inputs: { editPriceId: Id } }
    /** `id` only stands in the address. */
    priceStandardEdit: { inputs: { editPriceId: Id; id?: Id } }
    addPricePack: { inputs: PackSetting & { pricePack: PricePack }; answer: PricePack }
    addTryCoursePack: { inputs: PackSetting & { tryCoursePack: TryCoursePack }; answer: TryCoursePack }
  }
}
