import type { Id } from '@/records/id'
import type { MediaItem } from '@/records/mediaItem'
import type { WorkRecord } from '@/records/work'

declare module '@/app/screens' {
  interface Screens {
    dragSortMedias: { inputs: { medias: readonly MediaItem[] }; answer: MediaItem[] }
    classResultsAndEvaluation: { inputs: { classId: Id; stuId: Id } }
    GU64evalist: { inputs: { orgId?: Id } }
    /** `stuId` is the student who is shown first. */
    GU613evadetail: { inputs: { classhourId: Id; stuId?: Id } }
    workInfo: { inputs: { workInfo: WorkRecord } }
    /** `medias` are those of the record that is shared. */
    pushZophSQ: { inputs: { medias?: readonly MediaItem[] } }
  }
}
