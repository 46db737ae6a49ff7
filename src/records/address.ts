import type { Id } from './id'

export interface AddressDetail {
  province: string
  city: string
  area: string
  districtId: Id | null
  lifeareaId: Id | null
  /** Community, street and number. */
  lifeareaName: string
  /** Building and unit. */
  lifeareaInfo: string
  streetInfo: string
}
