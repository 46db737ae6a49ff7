import { runState } from '@/service/session/runState'

/** A placeholder for what was selected on the previous page. */
export const commonService = runState(() => ({ prePageSelect: '' }))
