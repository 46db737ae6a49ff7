/** A day, yyyy/MM/dd, which the service may also send with dashes, with a time or in milliseconds. */
export type Day = string & NonNullable<unknown>
