import type { Experience, ExperienceKind } from '@/records/ownProfile'

declare module '@/app/screens' {
  interface Screens {
    experienceedit: { inputs: { type: ExperienceKind; experienceList?: readonly Experience[] | null } }
    /** Personal labels, joined by commas. Going back answers them as they are then; null when none is left. */
    habit: { inputs: { habits?: string | null }; answer: string | null }
    /** `phone` is the new number; `code` stays empty. */
    phoneverification: { inputs: { phone: string | number; code: '' } }
  }
}
