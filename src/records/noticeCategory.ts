/** A category of messages with the number of new ones. */
export interface NoticeCategory {
  /** Such as "家长缴费". */
  type: string
  num: number
}
