/** How many there are, or how much in all: 0 also where the service sends nothing. */
export type Count = number & NonNullable<unknown>
