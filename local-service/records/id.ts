/**
 * A plain alias of number, so the compiler accepts one record's id for another's.
 */
export type Id = number
