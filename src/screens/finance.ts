import type { Id } from '@/records/id'

declare module '@/app/screens' {
  interface Screens {
    /** `id` is an entry of the cash flow, which the screen asks for with its direction and its category. */
    shouRuDetails: { inputs: { id: Id; inOut?: '流入' | '流出'; type?: string } }
  }
}
