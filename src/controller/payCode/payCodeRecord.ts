/*
 * Lists pay code payments page by page, narrowed by the shared payment filters and by the chosen
 * salesmen. `params` reads `salesmen` when it is called, so whatever changes the choice must do so
 * before it restarts the list. Writing off a payment changes its row in place instead.
 */
import { ref } from 'vue'
import { ask } from '@/app/history'
import { usePagedList } from '@/component/lists/usePagedList'
import { usePayments } from '@/component/payments/usePayments'
import { writeoff } from '@/component/payments/writeoff'
import type { Id } from '@/records/id'
import type { PayCodeRow } from '@/records/onlinePayment'
import { getLogin } from '@/service/remote/environment'
import { getRole } from '@/service/session/permissions'

const several = '已多选'

/** What parents have paid by pay codes. Those who don't manage see what they sold themselves. */
export function payCodeRecordCtrl() {
  const isManager = getRole(['boss_tag', 'ceo_tag', 'guanli_tag'])

  function usualSalesmen(): { label: string; teachIds: Id[] } {
    const { orgTeacherId, orgTeacherAliasname } = getLogin
    if (isManager) return { label: several, teachIds: [] }
    // Without an alias there is no id either, so label and ids are empty together.
    return { label: orgTeacherAliasname, teachIds: orgTeacherAliasname ? [orgTeacherId] : [] }
  }

  const salesmen = ref(usualSalesmen())
  const { filters, asked, paging, tellCount, reset } = usePayments<PayCodeRow>(() => salesmen.value)
  const list = usePagedList({
    ...paging,
    path: '/receiveCode/getPayCodeRecord',
    // The ids come after the spread, so they win over a `teachIds` among the shared filters.
    params: () => ({ ...asked(), teachIds: salesmen.value.teachIds }),
    key: 'id',
  })

  async function selectSalesmen() {
    const hascheckedlist = salesmen.value.teachIds
    const chosen = await ask('selectTeachCommon', { title: '选择销售人', type: 'All', hascheckedlist })
    // No answer or an empty one keeps the former choice; the count and the restart below happen
    // all the same.
    if (chosen?.length) {
      // One teacher is shown by alias, two or more as "已多选".
      const label = chosen.length > 1 ? several : chosen[0].aliasname
      salesmen.value = { label, teachIds: chosen.map(({ orgTeacherId }) => orgTeacherId) }
    }
    tellCount()
    await list.restart()
  }

  async function goWriteoff(row: PayCodeRow) {
    // The result is merged into the row, so the list keeps its place. `Object.assign` ignores
    // undefined, so without a result the row stays as it is.
    Object.assign(row, await writeoff({ writeoffId: row.id, paySource: '收款码支付', money: row.money }))
  }

  async function openStudent({ enrollId }: PayCodeRow) {
    if (!enrollId) return
    await ask('TU42stustatus', { enrollId, tabindex: 4 })
    // The default salesmen must be set before the restart, or the first page would be asked for
    // with the old ids.
    salesmen.value = usualSalesmen()
    reset()
    await list.restart()
  }

  return {
    isManager,
    filters,
    salesmen,
    list,
    describe: ({ remarks }: PayCodeRow) => ({ payType: '微信' as const, note: `备注：${remarks ?? ''}` }),
    selectSalesmen,
    goWriteoff,
    openStudent,
  }
}
