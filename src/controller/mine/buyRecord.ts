/*
 * Lists the goods bought, filtered by buyer and type, and lets the receiver of a purchase be
 * changed. A change to the filter loads the list again, while a new receiver is written into the
 * shown record without a load.
 */
import { reactive, watch } from 'vue'
import { ask, useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { GoodsPurchase } from '@/records/mall'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

export function BuyRecordCtrl() {
  const { orgId } = getLogin
  const filter = reactive({ buyer: '', type: useScreen('buyrecord').inputs.type })

  const {
    value: records,
    hasFailed,
    load,
  } = useLoaded(async () => (await req('/payment/getBuyRecords', { orgId, ...filter }, { quiet: true })).buyRecordList)
  watch(filter, load)

  async function changeReceiver(record: GoodsPurchase) {
    const chosen = await ask('orgActivityChangeAddress', { receiptOrgId: record.receiptOrgId, teachId: record.teachId })
    // Without a chosen teacher the purchase keeps its receiver.
    if (!chosen || !('teachId' in chosen)) return
    // province goes neither to the service nor into the record; teachPhone is sent as phone but
    // kept under its own name.
    const { province: _, teachPhone, ...receiver } = chosen
    const params = { id: record.id, orgId, ...receiver, phone: teachPhone }
    await change('/payment/updateAddress', params, { quiet: true })
    Object.assign(record, receiver, { teachPhone })
  }

  return { filter, records, hasFailed, load, changeReceiver }
}
