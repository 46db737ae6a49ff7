import type { ReplyOf } from '#contracts/index'
import { runState } from './runState'

/** How far the user has come in the beginner's guide of each tab; null until loaded. */
export const guideSteps = runState(() => ({ guide: null as ReplyOf<'/my/getGuide'> }))
