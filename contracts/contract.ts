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

/** The kinds of stored things that one screen changes while others show them. In the order of the alphabet. */
export type Topic =
  | 'attendance'
  | 'cashFlow'
  | 'classes'
  | 'classHours'
  | 'courses'
  | 'courseware'
  | 'feed'
  /** Competitions, their links and their enrolments. */
  | 'matches'
  /** Those that were sent. */
  | 'notices'
  /** Who they are, which classes they are in, and what they have paid for. */
  | 'students'
  /** Who they are, their rights and their posts. */
  | 'teachers'

/** What a write changes: topics, or "anything", which reaches every screen. */
export type Changed = Topic | 'anything'

/** What the remote service expects on one path, and what it answers. */
export interface Contract<
  Kind = Effect,
  Schema extends v.GenericSchema = v.GenericSchema,
  Reply = unknown,
  ConfirmedBy = unknown,
> {
  kind: Kind
  /** The screens that show these load again after the write. */
  changes?: Changed[]
  params: Schema
  /** Only types: they are never set. */
  reply?: [Reply]
  confirmedBy?: [ConfirmedBy]
}

const isSchema = (fields: Fields): fields is v.GenericSchema => fields.kind === 'schema'

const contract =
  <Kind extends Effect>(kind: Kind) =>
  <Reply, ConfirmedBy extends Confirmation<Reply> = 'result' & Confirmation<Reply>>(
    changes?: Kind extends 'read' ? never : Changed[],
  ) =>
  <Given extends Fields>(fields: Given) =>
    ({ kind, changes, params: isSchema(fields) ? fields : v.strictObject(fields) }) as Contract<
      Kind,
      Extract<SchemaOf<Given>, v.GenericSchema>,
      Reply,
      ConfirmedBy
    >

/**
 * A path that changes nothing: `reads<Reply>()({ …every field that may be sent })`, or a whole schema for the fields.
 * Where there may be nothing to answer with, it is `reads<Reply | null>`: a record that is missing elsewhere is gone.
 */
export const reads = contract('read')

/**
 * A write that does no harm when it is sent twice: it sets a state, deletes by id, or makes something that is unseen or
 * known by its name. It says what it changes: `sets<Reply>(['classes'])({ … })`. Where it isn't `result` that confirms it,
 * it names that too: `sets<Reply, 'id'>(['classes'])({ … })`.
 */
export const sets = contract('set')

/** Likewise a write that counts twice when it is sent twice. The app names its deed in `src/service/remote/deeds.ts`. */
export const adds = contract('add')

/** The reply of most changes. */
export interface Result {
  result: boolean
}
