import type { Id } from '@/records/id'

declare module '@/app/screens' {
  interface Screens {
    /** `isAll`: also the likes and comments that were read. */
    workRemarks: { inputs: { isAll?: boolean } }
    /** Ids and names stand in the order in which they were chosen. */
    selectClassCommon: {
      inputs: { title?: string; classId?: readonly Id[]; className?: readonly string[] }
      answer: { classId: Id[]; className: string[] }
    }
    /** A theme can stand for several ids. */
    selectThemeCommon: { inputs: { title?: string }; answer: { id: Id[]; theme: string[] } }
  }
}
