/** A row that stands under a letter of a `LetterList`. */
export type Lettered<Row> = Row & { tag: string }

/** The letter groups of a reply as one list, which is easily searched and counted. `member` names a group's rows. */
export function letterRows<Member extends string, Row extends object>(
  groups: readonly ({ tag: string } & Record<Member, readonly Row[]>)[] | undefined,
  member: Member,
): Lettered<Row>[] {
  return (groups ?? []).flatMap(({ tag, [member]: rows }) => (rows as readonly Row[]).map((row) => ({ ...row, tag })))
}
