import type { Service } from './service'

/**
 * Something that a person outside the app does: a function that a file of `outside/` exports. It may throw `Refused`;
 * a text that it returns is shown on the page.
 */
export type Deed<Params = any, Result = unknown> = (service: Service, params: Params) => Result

export interface Button {
  label: string
  deed: Deed
  params?: object
}

export interface Row {
  text: string
  /** A second, smaller line. */
  note?: string
  /** Stands out at the row's end: a code, an amount. */
  value?: string
  buttons?: Button[]
}

export interface Choice<Value> {
  value: Value
  label: string
}

export interface Field<Value = unknown> {
  label: string
  /** A line of text unless given. A number left empty comes as '', a day as "2026/09/05". */
  type?: 'number' | 'day' | 'lines' | 'switch'
  initial?: Value
  optional?: boolean
  /** One of these and nothing else. */
  choices?: Choice<Value>[]
  /** Offered while typing. */
  suggestions?: Choice<Value>[]
}

export type Section =
  | { title: string; rows: Row[]; whenEmpty: string }
  | { title: string; fields: Record<string, Field>; buttons: Button[] }

/** The rows in which the tabs of the page stand. */
export const sides = ['手机', '平台', '家长', '合作方'] as const

/** What a file of `outside/` exports by default: who the people are, and what they see and can do just now. */
export interface People {
  side: (typeof sides)[number]
  title: string
  sections: (service: Service) => Section[]
}

export const list = (title: string, rows: Row[], whenEmpty: string): Section => ({ title, rows, whenEmpty })

export const button = <Params extends object>(label: string, deed: Deed<Params>, params: NoInfer<Params>): Button => ({
  label,
  deed,
  params,
})

/** A field for each parameter of the deeds, and a button for each deed, by its label. */
export const form = <Params>(
  title: string,
  fields: NoInfer<{ [Name in keyof Params]: Field<Params[Name]> }>,
  deeds: Record<string, Deed<Params>>,
): Section => ({
  title,
  fields: fields as Record<string, Field>,
  buttons: Object.entries(deeds).map(([label, deed]) => ({ label, deed })),
})

/** Records as choices, by their ids. */
export const choicesOf = <Each extends { id: number }>(records: Iterable<Each>, labelOf: (record: Each) => string) =>
  Array.from(records, (record): Choice<number> => ({ value: record.id, label: labelOf(record) }))
