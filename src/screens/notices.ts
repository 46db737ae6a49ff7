/*
 * Merges two screens into `Screens`: a picker that answers the chosen recipients, and a birthday
 * wish that answers only `true`.
 */
import type { ComingBirthday } from '@/records/birthday'
import type { Recipients } from '@/records/notice'
import type { Chosen } from '@/service/notices/recipients'

declare module '@/app/screens' {
  interface Screens {
    /** Opened with those who were chosen before. */
    GU18SelectRole2: { inputs: Partial<Recipients>; answer: Chosen }
    birthdayWish: { inputs: { students: Pick<ComingBirthday, 'stuId' | 'stuName'>[] }; answer: true }
  }
}
