import { isNull } from '@/app/values'
import { dayLength, format, twoDigits, weekdayOf } from '@/service/values/days'

export type WheelValue = string | number | boolean | null | undefined

export interface WheelOption {
  text: string
  value: WheelValue
  /** What stands small beside the text. */
  note?: string
  disabled?: boolean
}

/** A plain text or number stands for itself. */
export type WheelOptions = readonly (WheelOption | string | number)[]

export interface WheelColumn {
  label?: string
  /** A function gets what the columns before this one show. */
  options: WheelOptions | ((...before: never[]) => WheelOptions)
  /** The last value is followed by the first. */
  circular?: boolean
  /** The first column can take more room than the others. */
  wide?: boolean
}

/** What a wheel offers: a list of `options`, several `columns`, or what `kind` names. */
export interface WheelSettings {
  kind?: 'date' | 'month' | 'time' | 'dateTime' | 'duration'
  options?: WheelOptions
  columns?: readonly WheelColumn[]
  min?: Date | string | null
  max?: Date | string | null
  /** Tells whether a date or time can be chosen; `weekday` is one of `weekdays`. */
  allowed?: (value: string, weekday: string) => boolean
  /** Where the wheel opens while there is no value; else now, or the first option. */
  opensAt?: Date | WheelValue
  minuteStep?: number
  /** How a date is written, if not "yyyy/MM/dd". */
  pattern?: string
  /** What a duration counts: years, months and days unless given. */
  units?: readonly string[]
}

export interface Wheel {
  columns: readonly WheelColumn[]
  /** What the columns show when the wheel opens. */
  read: (value: unknown) => WheelValue[]
  /** The value that the columns show; nothing while it can't be chosen. */
  write: (shown: WheelValue[]) => unknown
}

/** A column of a calendar; its bounds can depend on the columns before it. */
interface Part {
  first: () => number
  last: (...before: number[]) => number
  text: (value: number) => string
  weekday?: true
  label?: string
}

const range = (from: number, to: number, step = 1) =>
  Array.from({ length: Math.max(0, Math.floor((to - from) / step) + 1) }, (_, index) => from + index * step)

/** Where one column shows whole dates, its values are the days since 1970. */
const dayNumber = (year: number, month: number, day: number) => Date.UTC(year, month - 1, day) / dayLength
const ofDayNumber = (days: number, hour = 0, minute = 0) => new Date(1970, 0, 1 + days, hour, minute)

const thisYear = () => new Date().getFullYear()
const today = () => Math.floor(Date.now() / dayLength)

const year: Part = { first: () => thisYear() - 100, last: () => thisYear() + 100, text: (value) => `${value}年` }
const month: Part = { first: () => 1, last: () => 12, text: (value) => `${twoDigits(value)}月` }
const day: Part = {
  first: () => 1,
  last: (year, month) => new Date(year, month, 0).getDate(),
  text: (value) => `${twoDigits(value)}日`,
  weekday: true,
}
const wholeDate: Part = {
  first: () => today() - 366,
  last: () => today() + 366,
  text: (value) =>
    format(ofDayNumber(value), ofDayNumber(value).getFullYear() === thisYear() ? 'M月d日' : 'yy年M月d日'),
  weekday: true,
}
const hour: Part = { first: () => 0, last: () => 23, text: twoDigits, label: '小时' }
const minute: Part = { first: () => 0, last: () => 59, text: twoDigits, label: '分钟' }

interface Calendar {
  parts: Part[]
  pattern: string
  toDate?: (...shown: number[]) => Date
}

const calendars: Record<'date' | 'month' | 'time' | 'dateTime', Calendar> = {
  date: {
    parts: [year, month, day],
    pattern: 'yyyy/MM/dd',
    toDate: (year, month, day) => new Date(year, month - 1, day),
  },
  month: { parts: [year, month], pattern: 'yyyy/MM', toDate: (year, month) => new Date(year, month - 1) },
  time: { parts: [hour, minute], pattern: 'hh:mm' },
  dateTime: { parts: [wholeDate, hour, minute], pattern: 'yyyy/MM/dd hh:mm', toDate: ofDayNumber },
}

function calendar(kind: keyof typeof calendars, settings: WheelSettings): Wheel {
  const { parts, toDate, pattern } = calendars[kind]
  const { allowed, minuteStep = 1 } = settings

  /** Reads a moment in any common form; a date without a time counts as its first minute, or its last. */
  function read(moment: unknown, [defaultHour, defaultMinute] = [0, 0]): number[] | undefined {
    const text = moment instanceof Date ? format(moment, pattern) : String(moment ?? '')
    const numbers = text.match(/\d{4}|\d{1,2}/g)?.map(Number)
    if (!numbers || kind !== 'dateTime') return numbers?.slice(0, parts.length)
    const [year, month, day, hour = defaultHour, minute = defaultMinute] = numbers
    return [dayNumber(year, month, day), hour, minute]
  }
  const min = read(settings.min)
  const max = read(settings.max, [23, 59])

  const write = (shown: number[]) =>
    toDate ? format(toDate(...shown), settings.pattern ?? pattern) : shown.map(twoDigits).join(':')
  const weekday = (shown: number[]) => (toDate ? weekdayOf(toDate(...shown)) : '')

  function valuesAfter(before: number[]) {
    const column = before.length
    const part = parts[column]
    const isAt = (bound?: number[]): bound is number[] =>
      !!bound && before.every((value, index) => value === bound[index])
    const step = part === minute ? minuteStep : 1
    const from = isAt(min) ? min[column] : part.first()
    return range(Math.ceil(from / step) * step, isAt(max) ? max[column] : part.last(...before), step)
  }

  const isOpen = (shown: number[]) => !allowed || allowed(write(shown), weekday(shown))

  const nextDays = ([year, month, day]: number[]) =>
    range(day, day + 6).map((day) => read(new Date(year, month - 1, day))!)

  const isLess = (a: number[], b: number[]) => {
    const first = a.findIndex((value, index) => value !== b[index])
    return a[first] < b[first]
  }

  return {
    columns: parts.map((part) => ({
      label: part.label,
      circular: kind === 'time' && !min && !max,
      wide: part === wholeDate,
      options: (...before: number[]) =>
        valuesAfter(before)
          .filter((value) => before.length < parts.length - 1 || isOpen([...before, value]))
          .map((value) => ({
            value,
            text: part.text(value),
            note: part.weekday && `周${weekday([...before, value])}`,
          })),
    })),
    read(value) {
      const wanted = read(value) ?? read(settings.opensAt) ?? read(new Date())!
      const shown = min && isLess(wanted, min) ? min : wanted
      if (max && isLess(max, shown)) return max
      return (kind === 'date' && nextDays(shown).find(isOpen)) || shown
    },
    write: (shown) => (shown.includes(undefined) ? undefined : write(shown as number[])),
  }
}

export function wheelOf(settings: WheelSettings): Wheel {
  const { kind, options, columns, units = ['年', '月', '日'], opensAt } = settings
  if (options) {
    return {
      columns: [{ options }],
      read: (value) => [(isNull(value) ? opensAt : value) as WheelValue],
      write: ([value]) => value,
    }
  }
  if (columns) return { columns, read: (value) => (value ?? []) as WheelValue[], write: (shown) => shown }
  if (kind !== 'duration') return calendar(kind ?? 'date', settings)
  return {
    columns: [
      { label: '数量', options: range(1, 98) },
      { label: '单位', options: units },
    ],
    read: (value) => /^(\d+)(\D+)$/.exec(String(value))?.slice(1) ?? [],
    write: (shown) => shown.join(''),
  }
}

/** Loosely: the service sends ids and ages now as a number, now as a text. */
const isSame = (a: unknown, b: unknown) => String(a ?? '') === String(b ?? '')

const optionsOf = ({ options }: WheelColumn, before: WheelValue[]): WheelOption[] =>
  (typeof options === 'function' ? options(...(before as never[])) : options).map((option) =>
    typeof option === 'object' ? option : { text: String(option), value: option },
  )

/** Where the wanted value stands; if it can't be chosen, the nearest number, or the first that can. */
function closest(options: WheelOption[], wanted: WheelValue): number {
  const open = options.filter(({ disabled }) => !disabled)
  const offered = open.length ? open : options
  const distance = ({ value }: WheelOption) => Math.abs(Number(value) - Number(wanted))
  const found =
    offered.find(({ value }) => isSame(value, wanted)) ??
    offered.reduce((best, option) => (distance(option) < distance(best) ? option : best), offered[0])
  return options.indexOf(found)
}

/** What each column offers, and where it stands when `wanted` is asked for. */
export function turnWheel(columns: readonly WheelColumn[], wanted: WheelValue[]) {
  const before: WheelValue[] = []
  return columns.map((column, index) => {
    const options = optionsOf(column, before)
    const position = closest(options, wanted[index])
    before.push(options[position]?.value)
    return { options, position, chosen: options[position] as WheelOption | undefined }
  })
}

/** The text of the option that stands for a value; a value that isn't offered is shown as it is. */
export function shownText({ options, columns }: WheelSettings, value: unknown): string {
  const option = options && optionsOf({ options }, []).find((option) => isSame(option.value, value))
  if (option) return option.text
  return columns && Array.isArray(value) ? value.join(' ') : String(value ?? '')
}
