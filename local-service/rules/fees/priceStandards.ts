import { type Context, Refused } from '../../context'
import type { Id } from '../../records'
import type { Table } from '../../store'

/** A fee standard, of either kind, of the caller's institution. */
export function ownIn<Row extends { id: Id; orgId: Id }>({ memberOf }: Context, table: Table<Row>, id: Id): Row {
  const standard = table.get(id)
  if (!standard) throw new Refused('收费标准不存在或已被删除')
  memberOf(standard.orgId)
  return standard
}

/** One that the caller may change. */
export function managedIn<Row extends { id: Id; orgId: Id }>(context: Context, table: Table<Row>, id: Id): Row {
  const standard = ownIn(context, table, id)
  context.requireTag(standard.orgId, 'guanli_tag')
  return standard
}
