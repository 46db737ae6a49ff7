import type { SelectableClass } from '@/records/classSelection'
import type { DetailState } from '@/records/message'

/** What a screen gets that a tapped push notification (1) or a message (2) has opened, beside its own inputs. */
export interface OpenedFromNotice {
  noticesRemindsType?: 1 | 2
}

declare module '@/app/screens' {
  interface Screens extends Record<DetailState, { inputs: OpenedFromNotice }> {
    /** `noticeType` is the category. */
    newsList: { inputs: { noticeType: string } }
    /** The class's row in its list, which shows what is changed here. */
    onlineSelClassInfo: { inputs: { classInfo: SelectableClass } }
  }
}
