import type { ChargeForMove } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import type { DateTransfer } from '@/screens/classHours'
import { currentDay } from '@/service/values/days'

/** The class hour that the student leaves or visits, as far as it is chosen. Ids that the opener doesn't know are absent. */
export interface Side {
  course?: { id?: Id; name?: string; price?: Id }
  class?: { id?: Id; name: string }
  /** `info` is date, weekday and times. */
  hour?: { id: Id; info: string }
}

export interface TransferForm {
  kind: '临时加课' | '临时调课'
  student?: { id: Id; name?: string }
  source: Side
  target: Side
  /** What pays for an extra lesson. */
  charge?: ChargeForMove
  isAttend: boolean
  /** The day to which the student's charge is to be extended, yyyy-MM-dd. */
  chargeEndDate: string
}

export type Mode = 1 | 2 | 3 | 4 | 5

export const titles: Record<Mode, string> = {
  1: '学员临时调入',
  2: '学员临时调出',
  3: '学员临时加课',
  4: '学员临时调课加课',
  5: '调课补课',
}

/** What the opener has settled can't be changed: the student with his class hour, or the one that is visited. */
export const locksOf = (type: Mode) => ({ upper: type === 2, lower: type === 1 || type === 3 })

/** The form before anything is chosen. */
export function newForm(type: Mode, preset?: DateTransfer): Omit<TransferForm, 'kind'> {
  const { upper, lower } = locksOf(type)
  const given: Side = preset
    ? {
        course: { id: preset.courseId, name: preset.courseName, price: preset.coursePrice },
        class: { name: preset.className },
        hour: { id: preset.classhourId, info: preset.classhourInfo },
      }
    : {}
  return {
    student: upper && preset?.studentId ? { id: preset.studentId, name: preset.stuName } : undefined,
    source: upper ? given : {},
    target: lower ? given : {},
    charge: undefined,
    isAttend: false,
    chargeEndDate: '',
  }
}

export const dateOf = ({ hour }: Side) => hour?.info.split(' ')[0]

/** The student can be marked present at once only from the day of the class hour on. */
export function canAttend(type: Mode, { target }: TransferForm): boolean {
  const date = dateOf(target)
  return date ? date <= currentDay() : type === 5
}
