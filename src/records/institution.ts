import type { Id } from './id'

/** One of the institutions where the user works. */
export interface Institution {
  orgId: Id
  orgName: string
  logoLink: string
  /** With it a teacher asks to join. */
  code: string
  /** The current one. */
  isSelected: boolean
  province: string
  orgAddressName: string
  /** The user may change its address. */
  isGuanLi: boolean
}
