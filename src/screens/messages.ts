import type { Id } from '@/records/id'

/** What a screen gets that a tapped push notification (1) or a message (2) has opened, beside its own inputs. */
export interface OpenedFromNotice {
  noticesRemindsType?: 1 | 2
}

declare module '@/app/screens' {
  interface Screens {
    /** `noticeType` is the category. */
    newsList: { inputs: { noticeType: string } }
    onlineSelClassInfo: { inputs: { classId: Id } }
  }
}
