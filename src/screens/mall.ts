import type { Id } from '@/records/id'
import type { GoodsType, Receiver } from '@/records/mall'

export interface Destination {
  orgAddressName: string
  province: string
}

declare module '@/app/screens' {
  interface Screens {
    orgActivity: { inputs: { id?: Id } }
    /** Left without a choice, it still answers the new address of the institution that it was opened with. */
    orgActivityChangeAddress: {
      inputs: Pick<Receiver, 'receiptOrgId' | 'teachId'>
      answer: (Receiver & Destination) | Destination
    }
    buyrecord: { inputs: { type: GoodsType } }
    buyspace: { inputs: { isBuyVideoSpace?: boolean } }
    /** The tab to start on, counted from 1. */
    buySpaceRecord: { inputs: { buySpaceRecord_tab?: number } }
    /** Yuan and gigabytes. */
    paySpace: { inputs: { money: number; space: number } }
  }
}
