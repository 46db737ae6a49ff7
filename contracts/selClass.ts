/*
 * Reads, by institution, the classes open to selection with a count, `noWriteoffNum`, and the
 * students whose selection is waiting.
 */
import type { SelectableClass, WaitingSelection } from '@/records/classSelection'
import type { Count } from '@/records/count'
import { reads } from './contract'
import { id } from './fields'

export default {
  '/selClass/getClassList': reads<{ classList: SelectableClass[]; noWriteoffNum: Count }>()({ orgId: id }),
  '/selClass/getNoWriteoffStuList': reads<{ stuList: WaitingSelection[] }>()({ orgId: id }),
}
