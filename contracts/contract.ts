import * as v from 'valibot'

type Effect = 'read' | 'set' | 'add'
type Fields = v.ObjectEntries | v.GenericSchema
type SchemaOf<Given extends Fields> = Given extends v.ObjectEntries ? v.StrictObjectSchema<Given, undefined> : Given

/**
 * What of a reply confirms that a write was made: a value in one of its fields, or
 * - "anyReply": every reply but false and a false `result`;
 * - "truthyReply": the same, but not an empty body;
 * - "evenFalse": every reply.
 *
 * The reply true always does.
 */
export type Confirmation<Reply> =
  ([Reply] extends [boolean] ? 'result' : keyof NonNullable<Reply> & string) | 'anyReply' | 'truthyReply' | 'evenFalse'

/** What the remote service expects on one path, and what it answers. */
export interface Contract<
  Kind = Effect,
  Schema extends v.GenericSchema = v.GenericSchema,
  Reply = unknown,
  ConfirmedBy = unknown,
> {
  kind: Kind
  params: Schema
  /** Only types: they are never set. */
  reply?: [Reply]
  confirmedBy?: [ConfirmedBy]
}

const isSchema = (fields: Fields): fields is v.GenericSchema => fields.kind === 'schema'

const contract =
  <Kind extends Effect>(kind: Kind) =>
  <Reply, ConfirmedBy extends Confirmation<Reply> = 'result' & Confirmation<Reply>>() =>
  <Given extends Fields>(fields: Given) =>
    ({ kind, params: isSchema(fields) ? fields : v.strictObject(fields) }) as Contract<
      Kind,
      Extract<SchemaOf<Given>, v.GenericSchema>,
      Reply,
      ConfirmedBy
    >

/** A path that changes nothing: `reads<Reply>()({ …every field that may be sent })`, or a whole schema for the fields. */
export const reads = contract('read')

/**
 * A write that does no harm when it is sent twice: it sets a state, deletes by id, or makes something that is unseen or
 * known by its name. Written like `reads`, and where it isn't `result` that confirms it: `sets<Reply, 'id'>()({ … })`.
 */
export const sets = contract('set')

/** A write that counts twice when it is sent twice. The app names its deed in `src/service/remote/deeds.ts`. */
export const adds = contract('add')

/** The reply of most changes. */
export interface Result {
  result: boolean
}
