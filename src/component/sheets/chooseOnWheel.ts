import { showOver } from '@/app/overlays'
import WheelSheet from './WheelSheet.vue'
import { type WheelSettings, wheelOf } from './wheels'

export interface WheelQuestion extends WheelSettings {
  title?: string
  value?: unknown
  /** A third button, such as "无期限"; its text is the answer when it is tapped. */
  extraButton?: string
}

/**
 * Lets the user turn a wheel over the screen; resolves with the value on "确认", or nothing on "取消". Dates, times and
 * durations are texts ("2025/03/26", "18:05", "3月"), several columns a list.
 */
export function chooseOnWheel<Value = string>(question: WheelQuestion): Promise<Value | undefined> {
  const { title, value, extraButton, ...settings } = question
  ;(document.activeElement as HTMLElement | null)?.blur()
  return showOver<Value>(WheelSheet, { wheel: wheelOf(settings), value, title, extraButton })
}
