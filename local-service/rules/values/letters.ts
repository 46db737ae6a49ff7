import { getCamelChars } from '@/service/text/pinyin'

const { compare } = new Intl.Collator('zh-CN-u-co-pinyin')
const tags = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ#'

/** Rows under the initial letters of their names, in the order of their pinyin; those of no letter stand last. */
export function byLetter<Row>(rows: readonly Row[], nameOf: (row: Row) => string): [tag: string, rows: Row[]][] {
  const groups = new Map([...tags].map((tag): [string, Row[]] => [tag, []]))
  for (const row of rows.toSorted((a, b) => compare(nameOf(a), nameOf(b)))) {
    const initial = getCamelChars(nameOf(row)).charAt(0).toUpperCase()
    groups.get(groups.has(initial) ? initial : '#')!.push(row)
  }
  return [...groups].filter(([, group]) => group.length)
}
