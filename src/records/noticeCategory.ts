/** A category of messages with the number of new ones. */
export interface NoticeCategory {
  /** Such as "家长缴费". */
  type: string
  num?: number
}

/** Whoever holds one of these may send notices. */
export const senderTags = [
  'boss_tag',
  'ceo_tag',
  'salesleader_tag',
  'traceleader_tag',
  'guanli_tag',
  'jiaowu_tag',
] as const
