import type { Context } from '../../context'

/** The rows that each sign-in was sent last, by list. */
const sent = new Map<string, string>()

const keyOf = ({ ticket }: Context, list: string) => `${ticket} ${list}`

/** Gives the rows on, and notes that the caller now has them. */
export function sending<Row>(context: Context, list: string, rows: Row[]): Row[] {
  sent.set(keyOf(context, list), JSON.stringify(rows))
  return rows
}

/** Whether the rows are other ones than the caller has. */
export const isNews = (context: Context, list: string, rows: unknown[]) =>
  sent.get(keyOf(context, list)) !== JSON.stringify(rows)
