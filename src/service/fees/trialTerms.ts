import type { HourLimit } from '@/records/trial'

export const unlimited = '不限'
export const noEnd = '无期限'
export const trialPayTypes = ['微信', '支付宝', '刷卡', '芸栩平台', '其他'] as const

/** What is wrong with the limits of a combined pack or charge: all must be "不限", or all add up to the total. */
export function faultOfLimits(limits: readonly HourLimit[], total: HourLimit): 'mixed' | 'sum' | undefined {
  const numbers = limits.filter((limit) => limit !== unlimited).map(Number)
  if (!numbers.length) return
  if (numbers.length < limits.length) return 'mixed'
  if (numbers.reduce((sum, limit) => sum + limit) !== Number(total)) return 'sum'
}

/** The choices of a wheel for a limit. */
export const limitChoices = (from: number, to: number) => [
  unlimited,
  ...Array.from({ length: to - from + 1 }, (_, index) => String(from + index)),
]
