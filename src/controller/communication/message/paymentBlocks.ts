import type { SelectedClass } from '@/records/message'

/** Rows that stand together, or one of the classes that were selected, with its number. */
export type Block = { facts: Record<string, string> } | (SelectedClass & { index: number })

/** After which rows a new block begins, by the kind of the message. */
const breaks: Partial<Record<string, number[]>> = {
  '家长平台缴费（报名）': [5],
  在线选班: [4],
  '家长平台缴费（续费）': [4],
  '家长平台缴费（补缴）': [4],
  '老师登记费用（补缴）': [4],
  '老师登记费用（报名）': [5],
  '老师登记费用（续费）': [5],
  '老师登记费用（退费）': [3],
  '老师登记费用（修改费用）': [2, 4, 12],
}

/** Empty rows count for the breaks, and aren't shown. */
export function paymentBlocks(kind: string, infoList: Record<string, string>, classes: SelectedClass[] = []): Block[] {
  const rows = Object.entries(infoList)
  const groups = [0, ...(breaks[kind] ?? [])].map((start, index, starts) => {
    const shown = rows.slice(start, starts[index + 1]).filter(([, text]) => text)
    return shown.length ? [{ facts: Object.fromEntries(shown.map(([name, text]) => [`${name}：`, text])) }] : []
  })
  const selected = classes.map((each, place) => ({ ...each, index: place + 1 }))
  if (kind === '在线选班') return [...groups[0], ...selected, ...groups[1]]
  return [...groups.flat(), ...(kind === '家长平台缴费（报名）' ? selected : [])]
}
