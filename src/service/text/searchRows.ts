import { readAges } from '@/service/classes/ageRange'
import { isSame } from './listHelpers'
import { getCamelChars } from './pinyin'

export type SortOrder = '正序' | '倒序'

const knownInitials = new Map<string, string>()

/** Kept for the next keystroke, which asks for the same rows again. */
function initials(text: string): string {
  let letters = knownInitials.get(text)
  if (letters === undefined) {
    letters = getCamelChars(text).toUpperCase()
    if (knownInitials.size >= 20_000) knownInitials.clear()
    knownInitials.set(text, letters)
  }
  return letters
}

/**
 * Finds rows by Chinese text, or by the initials of its pinyin: "zs" finds 张三. The property can also be a function
 * that gives the text of a row.
 */
export function seachName<T>(
  list: readonly T[],
  property: (keyof T & string) | ((row: T) => string),
  text: string,
): T[] {
  if (!text) return [...list]
  const textOf = typeof property === 'function' ? property : (row: T) => row[property] as string
  if (/[\u4e00-\u9fff]/.test(text)) return list.filter((row) => textOf(row).includes(text))
  const letters = text.toUpperCase()
  return list.filter((row) => initials(textOf(row)).includes(letters))
}

const contains = (value: unknown, text: string) =>
  [value].flat().some((entry) => typeof entry === 'string' && entry.includes(text))

export function seachPro<T>(list: readonly T[], property: keyof T & string, wanted: unknown): T[] {
  const text = String(wanted)
  const isWeekDay = /^周[一二三四五六日]$/.test(text)
  return list.filter((row) => {
    const value: unknown = row[property]
    switch (property) {
      case 'subject':
        return contains(value, text)
      case 'classTime':
        return contains(value, text) || (isWeekDay && contains(value, '每天'))
      case 'courseType':
        return isSame(value, wanted) || (wanted === '班级教学' && (value === '课堂模式' || value === '训练模式'))
      case 'isFull':
        return wanted === ((typeof value === 'function' ? value.call(row) : value) ? '已满班' : '未满班')
      default:
        return isSame(value, wanted)
    }
  })
}

/** Keeps the rows whose whole age range lies inside the wanted one. */
export function seachAge<T>(
  list: readonly T[],
  property: keyof T & string,
  [min, max]: readonly [number, number],
): T[] {
  return list.filter((row) => {
    const [from, to] = readAges(row[property])
    return min <= from && to <= max
  })
}

export function compare<T>(property: keyof T & string, order: SortOrder): (a: T, b: T) => number {
  const isAscending = order === '正序'
  const key = (row: T) =>
    property === 'name' || property === 'className' ? initials(row[property] as string) : row[property]

  return (a, b) => {
    if (property === 'age' && String(a[property]).includes('-')) {
      const [[fromA, toA], [fromB, toB]] = [readAges(a[property]), readAges(b[property])]
      return isAscending ? toB - toA : fromA - fromB
    }
    const [first, second] = isAscending ? [key(a), key(b)] : [key(b), key(a)]
    return first < second ? -1 : first > second ? 1 : 0
  }
}

/** Sorts in place. Age ranges run the other way round: "正序" puts the highest upper age first. */
export function sortBy<T>(list: T[], property: keyof T & string, order: SortOrder): void {
  list.sort(compare(property, order))
}
