import type { Id } from '@/records/id'
import { runState } from '@/service/session/runState'

/** The student who was last opened from one of the older lists; their pickers and forms go on with him. */
export const lastOpened = runState<{ enrollId?: Id; stuName: string }>(() => ({ enrollId: undefined, stuName: '' }))
