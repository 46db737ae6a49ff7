/** The student picker's status filter is the text that it shows: "不限", or one or two statuses joined by "、". */

export const statuses = ['不限', '待跟进', '在读', '流失']
export const firstStatus = '待跟进、在读'

/** The filter after a tap on one of the options. */
export function changeStuStatus(filter: string, option: string): string {
  if (option === '不限' || filter === '不限') return option
  const chosen = filter.split('、')
  if (chosen.includes(option)) return chosen.filter((each) => each !== option).join('、') || filter
  return chosen.length === 1 ? `${filter}、${option}` : '不限'
}

/** A student's `state` can hold several statuses. */
export const hasStatus = (state: string | null | undefined, filter: string) =>
  filter === '不限' || (state != null && (filter.includes(state) || state.includes(filter)))
