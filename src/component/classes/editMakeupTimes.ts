import { showOver } from '@/app/overlays'
import type { MakeupTime } from '@/records/classInfo'
import MakeupSheet from './MakeupSheet.vue'

/** Takes the rows on "保存", or says what is wrong with them; false keeps the editor open without a word. */
export type SaveMakeupTimes = (rows: MakeupTime[]) => Promise<string | false | undefined>

export const emptyMakeupTime = (): MakeupTime => ({ date: '', startTime: '', endTime: '' })

export const isComplete = ({ date, startTime, endTime }: MakeupTime) => Boolean(date && startTime && endTime)

/** Lets the user edit copies of a class's make-up times; `keepsOne`: the last row can't be removed. */
export const editMakeupTimes = (times: readonly MakeupTime[], save: SaveMakeupTimes, { keepsOne = false } = {}) =>
  showOver(MakeupSheet, { times, save, keepsOne })
