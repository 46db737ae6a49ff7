import { runState } from '@/service/session/runState'

/** A placeholder for what was selected on the previous page. Nothing reads or writes it. */
export const commonService = runState(() => ({ prePageSelect: '' }))
