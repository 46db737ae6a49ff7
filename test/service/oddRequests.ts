/** Makes requests from a contract alone: likely ones, with the ids of stored records, and odd ones from those. */

import * as v from 'valibot'
import { id } from '#contracts/fields'
import type { Random } from '#service/seed/random'

type Row = { id: number } & Record<string, unknown>
/** One record of each table, by the table's name. */
export type Cast = Record<string, Row>

/** What is looked at in a schema, of whichever kind it is. */
type Schema = v.GenericSchema & {
  entries?: Record<string, Schema>
  item?: Schema
  items?: Schema[]
  wrapped?: Schema
  options?: unknown[]
  literal?: unknown
  pipe?: unknown[]
}

/** The tables that the ids of the paths point into, by the last of these words in the name of the field. */
const tableByWord = Object.entries({
  classhour: 'classHours',
  room: 'rooms',
  standard: 'priceStandards',
  teach: 'orgTeachers',
  enroll: 'enrollments',
  stu: 'students',
  class: 'classes',
  org: 'orgs',
})

const isId = (schema: Schema): boolean => Object.is(schema, id) || (!!schema.pipe && isId(schema.pipe[0] as Schema))
const fits = (schema: Schema) => (value: unknown) => v.is(schema, value)

const far = [
  '1900/01/01',
  '2199/12/31',
  '1900-01-01',
  '2199-12-31',
  '1900-01-02T00:00:00.000Z',
  '2199-12-30T00:00:00.000Z',
]
const oddValues = [
  ...[undefined, null, true, false, [], {}],
  ...[0, -1, 0.01, 9_999_999_999, Number.MAX_SAFE_INTEGER],
  ...['', 'abc', '0', '9999999999', '(['.repeat(500), '00:00', '24:00', ...far],
]

/** A text for a pattern that spells out its words, such as /^按(课时|时间)缴费$/. */
function spelledOut({ pipe = [] }: Schema, random: Random): string | undefined {
  const pattern = pipe
    .map((step) => (step as { requirement?: unknown }).requirement)
    .find((each) => each instanceof RegExp)
  return pattern?.source
    .replace(/\(([^()]*)\)/g, (_, choices: string) => random.pick(choices.split('|')))
    .replace(/\[(.)[^\]]*\]/g, '$1')
    .replaceAll('\\d', '7')
    .replace(/[$^?]/g, '')
}

export function requestMaker(cast: Cast, today: Date) {
  const moment = today.toISOString()
  const day = moment.slice(0, 10)
  const usual = [1, 2, 10, false, true, '', '1', '10', '样例', day, day.replaceAll('-', '/'), moment, '09:00', '10:00']
  const rare = [
    null,
    '0900',
    '123456',
    '13800000001',
    13800000001,
    'a'.repeat(40),
    '10.00',
    'a@example.com',
    `${day.slice(0, 7)}-01`,
  ]
  const rows = Object.values(cast)
  const byName: Record<string, unknown> = {
    banner: { mediaId: cast.medias?.id, url: 'banner.png' },
    headImg: { mediaId: cast.medias?.id, url: 'photo.jpg' },
    birthday: '20150101',
    invitationCode: '88000002',
  }

  function tableOf(name: string): Row | undefined {
    const lower = name.toLowerCase()
    const named = Object.keys(cast).map((table) => [table.toLowerCase().replace(/e?s$/, ''), table])
    const end = (word: string) => lower.lastIndexOf(word) + word.length
    const found = [...tableByWord, ...named].filter(([word]) => lower.includes(word))
    return cast[found.sort(([a], [b]) => end(b) - end(a) || b.length - a.length)[0]?.[1]]
  }

  /** A value that keeps to the schema as far as can be told from outside; another each time. */
  function likely(schema: Schema, names: string[], random: Random): unknown {
    const name = names.at(-1)!
    if (schema.wrapped) {
      const absent = [undefined, null].filter(fits(schema))
      return absent.length && random.next() < 0.4 ? random.pick(absent) : likely(schema.wrapped, names, random)
    }
    if (isId(schema)) {
      // A teacher goes by the person on some paths, and by the place in the institution on others.
      if (/teacherId$/i.test(name) && random.next() < 0.5) return cast.orgTeachers.id
      const guessed = names.map(tableOf).findLast(Boolean)
      return (guessed && (name === 'orgId' || random.next() < 0.85) ? guessed : random.pick(rows)).id
    }
    const { entries, item, items, options } = schema
    if (entries) {
      const fields = Object.entries(entries)
      return Object.fromEntries(fields.map(([field, its]) => [field, likely(its, [...names, field], random)]))
    }
    if (items) return items.map((its) => likely(its, names, random))
    if (item) return random.next() < 0.25 ? [] : [likely(item, names, random)]
    if (options) {
      const option = random.pick(options)
      return typeof option === 'object' ? likely(option as Schema, names, random) : option
    }
    if (schema.type === 'literal') return schema.literal
    if (name in byName && v.is(schema, byName[name])) return byName[name]
    const stored = rows.map((row) => row[name]).filter((value) => value !== undefined && v.is(schema, value))
    if (stored.length && random.next() < 0.6) return random.pick(stored)
    return (
      random.pick(usual.filter(fits(schema))) ?? random.pick([...rare, spelledOut(schema, random)].filter(fits(schema)))
    )
  }

  /** A request that keeps to its contract, if one is found. */
  function likelyRequest(path: string, schema: v.GenericSchema, random: Random) {
    for (let attempt = 0; attempt < 30; attempt++) {
      const request = likely(schema, [path], random)
      if (v.is(schema, request)) return request as object
    }
  }

  return likelyRequest
}

/** Copies of a value, each spoilt in one place. */
export function* spoilt(value: unknown): Generator<unknown> {
  yield* oddValues
  if (Array.isArray(value)) {
    if (value.length) yield [...value, ...value]
    for (const [index, item] of value.entries()) {
      for (const odd of spoilt(item)) {
        yield value.with(index, odd)
        // The good entry before it must not be stored either.
        if (value.length === 1) yield [item, odd]
      }
    }
  } else if (value && typeof value === 'object') {
    for (const [field, its] of Object.entries(value)) for (const odd of spoilt(its)) yield { ...value, [field]: odd }
  }
}
