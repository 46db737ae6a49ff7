import { format } from '@/app/values'

/** The first and the last month of a chart, yyyy/MM. */
export interface MonthRange {
  startDate: string
  endDate: string
}

/** With the current one. */
export function lastSixMonths(): MonthRange {
  const now = new Date()
  const first = new Date(now.getFullYear(), now.getMonth() - 5)
  return { startDate: format(first, 'yyyy/MM'), endDate: format(now, 'yyyy/MM') }
}

const firstDay = (month: string) => `${month.replace('/', '-')}-01`

/** As the service takes it. */
export const askedMonths = ({ startDate, endDate }: MonthRange) => ({
  startDate: firstDay(startDate),
  endDate: firstDay(endDate),
})
