/*
 * Shows online payments in pages, narrowed by the shared payment filters and by the entry through
 * which they were paid. From a row, a payment can be written off or its student opened. A
 * write-off changes the row in place, so the list keeps its pages and position.
 */
import { ref } from 'vue'
import { backTo, go, useGoBack } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { usePagedList } from '@/component/lists/usePagedList'
import { usePayments } from '@/component/payments/usePayments'
import { writeoff } from '@/component/payments/writeoff'
import { type OnlinePaymentRow, type PaySource, paySources } from '@/records/onlinePayment'
import { getRole } from '@/service/session/permissions'

const hint = [
  '此页面列举了家长通过芸栩平台，线上支付的记录。',
  '1、包括：家长端续费、补缴；线上课程缴费、微官网选班缴费、团购秒杀缴费、收款码缴费等；',
  '2、家长端补缴、线上课程缴费及收款码缴纳的其他费用由系统自动核销，其余均须手动核销；',
  '3、如果已经在系统中手动登记了费用，则可选择标记核销，取消线上支付的流水（冲红）；',
]

/** What parents have paid online, through whichever entry. */
export function onlinePayListCtrl() {
  const paySource = ref<PaySource | ''>('')
  const { filters, asked, paging } = usePayments<OnlinePaymentRow>(() => paySource.value)
  const list = usePagedList({
    ...paging,
    path: '/receiveCode/getOnlinePayList',
    params: () => ({ ...asked(), paySource: paySource.value }),
    // Payments of two sources can have the same id, so the source belongs to the key.
    key: ({ paySource, writeoffId }) => `${paySource} ${writeoffId}`,
  })
  useGoBack(() => backTo('liuShui'))

  async function goWriteoff(row: OnlinePaymentRow) {
    // The row changes once writeoff has ended; if it fails, the row stays as it was.
    Object.assign(row, await writeoff(row, { needsClassList: row.paySource === '线下课程' }))
  }

  async function openStudent({ enrollId }: OnlinePaymentRow) {
    const maySee = getRole(['jiaowu_all_tag', 'jiaowu_self_tag', 'check_enroll', 'check_stu'])
    // A payment without an enrollment, or a user without these rights, makes the tap do nothing.
    if (enrollId && maySee) await go('TU42stustatus', { enrollId, tabindex: 1 })
  }

  return {
    filters,
    paySource,
    sources: [{ id: '' as const, text: '支付入口' }, ...paySources.filter((source) => source !== '比赛')],
    list,
    describe: ({ payType, paySource, info }: OnlinePaymentRow) => ({
      payType,
      note: info ? `${paySource} | ${info}` : paySource,
      isAutomatic: paySource === '线上课程',
    }),
    goWriteoff,
    openStudent,
    showHint: () => showAlert(hint.join('\n')),
  }
}
