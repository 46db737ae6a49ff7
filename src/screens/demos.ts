/** The picker of the phone's own library, and the unfinished older pages of a new class. */

import type { Id } from '@/records/id'
import type { TeachingMode } from '@/records/transfer'

declare module '@/app/screens' {
  interface Screens {
    photoSelect: {
      /** `limitNum`: 1 unless given. `formUrl`, the asking state, decides the frame of `isClip`. */
      inputs: { limitNum?: number; isClip?: boolean; formUrl?: string }
      answer: { imgUrl: string; imgOriginUrl: string }[]
    }
    TU45AddClass: {
      inputs: { course?: { courseId: Id; courseName: string; courseType: TeachingMode; chargeType: number } }
    }
    SU121timetable: Screens['timetable']
  }
}
