import type { ChargeChoice } from './chargeInfo'
import type { Id } from './id'

/** A student who can be put into a class. */
export interface StudentChoice {
  stuId: Id
  enrollId: Id
  stuName: string
  stuAliasname: string
  stuAge?: number
  phone: string
  portraitLink: string
  classNames: string[]
  /** Is in the class already. */
  hasChecked: boolean
  /** What can pay for a course that he doesn't want; `id` is the charge's. */
  spendList?: (ChargeChoice & { id: Id })[]
}
