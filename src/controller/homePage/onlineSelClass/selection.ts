import { reactive } from 'vue'
import { writeoff } from '@/component/payments/writeoff'
import type { PayingStudent, SelectableClass } from '@/records/classSelection'
import { type SortOrder, sortBy } from '@/service/text/searchRows'

/** Those who are in the class, and those who have paid for it and wait. */
export const takenPlaces = ({ stuList, noWriteoffStuList }: SelectableClass) =>
  stuList.length + noWriteoffStuList.length

export const isFull = (row: SelectableClass) => takenPlaces(row) >= Number.parseInt(String(row.stuNum), 10)

/** "10:00-11:00 周一、 周三" as "10:00-11:00 周一/三", a line for each slot. */
export const slotLines = (slots: string): string[] =>
  slots.split('|').map((slot) => {
    const [time, days] = slot.trim().replace(/、 ?/g, '/').replaceAll('周', '').split(' ')
    if (!days) return time
    return days === '一/二/三/四/五/六/日' ? `${time} 每天` : `${time} 周${days}`
  })

export const writeOffSelection = ({ writeoffId, price }: PayingStudent, needsClassList: true | 'filled') =>
  writeoff({ writeoffId, paySource: '线下课程', money: price }, { needsClassList })

/** The order of a list for its `SortHeader`; the latest stand first until another is chosen. */
export function useOrder<Field extends 'time' | 'name' | 'age'>() {
  const order = reactive({ field: 'time', direction: '倒序' } as { field: string; direction: SortOrder })
  const directionOf = (field: string) => (order.field === field ? order.direction : '')
  return {
    orders: () => ({ time: directionOf('time'), name: directionOf('name'), age: directionOf('age') }) as const,
    sort: (field: Field, direction: SortOrder) => Object.assign(order, { field, direction }),
    sorted<Row extends Record<Field, unknown>>(rows: readonly Row[]): Row[] {
      const copy = [...rows]
      sortBy(copy, order.field as Field, order.direction)
      return copy
    },
  }
}
