import { reads } from '../contract'

export default {
  /** What is new in the latest release, as rich text. */
  '/notification/updateNotice': reads<{ notice?: string } | null>()({}),
}
