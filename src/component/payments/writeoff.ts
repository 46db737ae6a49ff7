import { ask } from '@/app/history'
import type { Route } from '@/app/screens'
import { loadWriteoff } from '@/component/fees/startWriteoff'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { OnlinePaymentRow, PaySource, WriteoffInfo } from '@/records/onlinePayment'
import type { WrittenOff } from '@/screens/paymentWizards'

const wizards = {
  新增缴费: 'payEnroll',
  续费: 'renewalProcess',
  补缴: 'payExtraProcess',
  试课费用: 'orderTryCoursePack',
  缴纳其他费用: 'payOtherSpendProcess',
} as const

const choices: Partial<Record<PaySource, (keyof typeof wizards)[]>> = {
  团购: ['新增缴费', '续费', '试课费用', '缴纳其他费用'],
  秒杀: ['新增缴费', '续费', '试课费用', '缴纳其他费用'],
  线下课程: ['新增缴费', '续费'],
  家长端续费: ['续费'],
  收款码支付: ['新增缴费', '续费', '补缴', '试课费用', '缴纳其他费用'],
}

const marking = {
  id: undefined,
  text: '',
  note: '如已手动登记该费用，需标记核销，该笔流水冲红\n请登录网页版操作',
  disabled: true,
}

export type WaitingPayment = Pick<OnlinePaymentRow, 'writeoffId' | 'paySource' | 'money'>

interface Launch {
  /** Where the wizard ends once the payment is written off, if not at the calling screen. */
  returnTo?: Route
  /** The course of a payment counts only when a list of classes comes with it; "filled": one that isn't empty. */
  needsClassList?: boolean | 'filled'
}

/** Asks what a parent's payment was for, and runs that wizard; resolves with nothing unless it was written off. */
export async function writeoff(
  { writeoffId, paySource, money }: WaitingPayment,
  { returnTo, needsClassList }: Launch = {},
): Promise<WrittenOff | undefined> {
  const offered = choices[paySource]?.map((text) => ({ id: wizards[text], text }))
  let writeoffInfo: WriteoffInfo | undefined
  const wizard = await chooseOption('请选择核销类型', offered ? [...offered, marking] : [], async () => {
    writeoffInfo = await loadWriteoff(writeoffId, paySource, money)
    const classes = needsClassList === 'filled' ? writeoffInfo.classIdList?.length : writeoffInfo.classIdList
    if (needsClassList && !classes) writeoffInfo.courseId = undefined
    return true
  })
  return wizard && ask(wizard, { writeoffInfo, returnTo })
}
