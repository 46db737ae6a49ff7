import { addMonths, currentDay, dashed, monthOf } from './days'

/** The first and the last month of a chart, yyyy/MM. */
export interface MonthRange {
  startDate: string
  endDate: string
}

/** With the current one. */
export function lastSixMonths(): MonthRange {
  const endDate = monthOf(currentDay())
  return { startDate: addMonths(endDate, -5), endDate }
}

const firstDay = (month: string) => dashed(`${month}/01`)

/** As the service takes it. */
export const askedMonths = ({ startDate, endDate }: MonthRange) => ({
  startDate: firstDay(startDate),
  endDate: firstDay(endDate),
})
