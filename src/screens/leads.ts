import type { TaskKind } from '@/records/followTask'
import type { FollowStage } from '@/records/leads'

declare module '@/app/screens' {
  interface Screens {
    /** `selectedtype` presets the filter by stage. */
    potentialStuList: { inputs: { selectedtype?: FollowStage } }
    /** The days as yyyy/MM/dd; without them, this year so far. */
    newStuStatistics: { inputs: { startDate?: string; endDate?: string } }
    orgTaskList: { inputs: { type?: TaskKind } }
  }
}
