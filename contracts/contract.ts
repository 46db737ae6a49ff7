import * as v from 'valibot'

type Fields = v.ObjectEntries | v.GenericSchema
type SchemaOf<Given extends Fields> = Given extends v.ObjectEntries ? v.StrictObjectSchema<Given, undefined> : Given

/** What the remote service expects on one path, and what it answers. */
export interface Contract<Kind = 'read' | 'write', Schema extends v.GenericSchema = v.GenericSchema, Reply = unknown> {
  kind: Kind
  params: Schema
  /** Only a type: it is never set. */
  reply?: [Reply]
}

const isSchema = (fields: Fields): fields is v.GenericSchema => fields.kind === 'schema'

const contract =
  <Kind extends 'read' | 'write'>(kind: Kind) =>
  <Reply>() =>
  <Given extends Fields>(fields: Given) =>
    ({ kind, params: isSchema(fields) ? fields : v.strictObject(fields) }) as Contract<
      Kind,
      Extract<SchemaOf<Given>, v.GenericSchema>,
      Reply
    >

/** A path that changes nothing: `reads<Reply>()({ …every field that may be sent })`, or a whole schema for the fields. */
export const reads = contract('read')

/** A path that can change what is stored; written like `reads`. */
export const writes = contract('write')

/** The reply of most changes. */
export interface Result {
  result: boolean
}
