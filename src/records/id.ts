/** A key of the service; it arrives sometimes as a number and sometimes as a text. */
export type Id = number | string
