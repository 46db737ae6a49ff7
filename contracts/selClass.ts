import type { SelectableClass, WaitingSelection } from '@/records/classSelection'
import { reads } from './contract'
import { id } from './fields'

export default {
  '/selClass/getClassList': reads<{ classList: SelectableClass[]; noWriteoffNum: number }>()({ orgId: id }),
  '/selClass/getNoWriteoffStuList': reads<{ stuList: WaitingSelection[] }>()({ orgId: id }),
}
