import { runState } from '@/service/session/runState'

/** The value of the sample slider lasts between visits. */
export const slider = runState(() => ({ value: 0 }))
