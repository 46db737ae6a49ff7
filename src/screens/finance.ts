import type { Direction } from '@/records/cashFlow'
import type { Id } from '@/records/id'

/** The first and the last month of a list, "yyyy/MM" or "yyyy/M"; without them, the current one. */
export interface Months {
  startDate?: string
  endDate?: string
}

declare module '@/app/screens' {
  interface Screens {
    liuShui: { inputs: Months }
    chanZhi: { inputs: Months }
    addShouRu: { inputs: { liushuiType?: Direction } }
    /**
     * `id` is an entry of the cash flow, which the screen asks for with its direction and its category. It answers when
     * the entry was changed or deleted.
     */
    shouRuDetails: { inputs: { id: Id; inOut?: Direction; type?: string }; answer: true }
    zhiChu: { inputs: Months }
  }
}
