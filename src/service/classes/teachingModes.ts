/*
 * Gives the Chinese name for the number of a teaching mode.
 */
import type { TeachingMode } from '@/records/transfer'

export const teachingModes: Record<TeachingMode, string> = {
  1: '一对一',
  2: '课堂模式',
  3: '定时训练',
  4: '不定时模式',
  5: '训练模式',
}
