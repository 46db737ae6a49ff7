/*
 * Words the difference between the stored charge and its modified form. Every changed term becomes
 * a label with its old and new value; the unchanged ones turn false, are filtered out, and the
 * rest are joined with `brp`. Forms that are equal in value give an empty string.
 * `useModification` sends the result as the `remarks` of the request.
 */
import { totalHours } from '@/service/fees/chargeForm'
import { moneyShowTxt } from '@/service/fees/money'
import { differences, type Modification } from './modification'

const yuan = (amount: string) => moneyShowTxt(amount || 0)
/**
 * An unlimited charge still carries a day in `endTime`, so the sub type decides what is shown.
 */
const endOf = ({ chargeSubType, endTime }: Modification) => (chargeSubType === '无期限' ? '无期限' : endTime)

/** An entry for each changed term, as the history of a charge keeps them. */
export function changeLog(stored: Modification, form: Modification): string {
  // Amounts and counts are compared as numbers: 1000 against 1000.00 makes no entry.
  const differs = differences(stored, form)
  const entry = (label: string, shown: (each: Modification) => unknown, arrow = '—>') =>
    `${label}：${shown(stored)}${arrow}${shown(form)}`
  const [wasTimed, isTimed] = [stored, form].map(({ chargeType }) => chargeType === '按时间缴费')
  // A charge by hours keeps no start, so leaving the timed type logs both old dates with nothing
  // after the arrow.
  const dropsDates = !isTimed && (wasTimed || differs('start'))
  // The order of the entries is the order in the log. A charge of 20 hours that becomes timed gets
  // "总课时：20—>", since hours no longer count as a total there.
  return [
    differs('type') && entry('缴费类型', ({ shownType }) => shownType),
    differs('name') && entry('缴费名称', ({ chargeName }) => chargeName),
    isTimed ? !wasTimed && `总课时：${totalHours(stored)}—>` : differs('total') && entry('总课时', totalHours),
    differs('bought') && entry('购买课时', ({ buyTimes }) => buyTimes || 0),
    differs('given') && entry('赠送课时', ({ giveTimes }) => giveTimes || 0),
    differs('leave') && entry('请假次数限制', ({ leaveTimes }) => leaveTimes, '->'),
    isTimed && differs('start') && entry('开始时间', ({ startTime }) => startTime),
    isTimed && differs('end') && entry('有效期至', ({ endTime }) => endTime),
    dropsDates && `开始时间：${stored.startTime}—>`,
    dropsDates && `有效期至：${stored.endTime}—>`,
    !wasTimed && !isTimed && endOf(stored) !== endOf(form) && entry('有效期至', endOf),
    differs('listPrice') && entry('原价', ({ originAmount }) => yuan(originAmount), '->'),
    differs('price') && entry('优惠后价格', ({ amount }) => yuan(amount)),
    differs('paid') && entry('实缴学费', ({ payment }) => yuan(payment)),
    differs('payerName') && entry('缴费人', ({ payerName }) => payerName),
    differs('method') && entry('支付方式', ({ payType }) => payType, '->'),
    differs('date') && entry('最近缴费日期', ({ chargeDate }) => chargeDate),
    differs('salesman') && entry('销售人', ({ salesmen }) => salesmen),
    differs('label') && entry('费用标签', ({ chargeLabel }) => chargeLabel?.label ?? '无'),
    differs('reminder') && entry('续费提醒', ({ isRenewalFeeWarning: isOn }) => (isOn ? '打开' : '关闭'), ' -> '),
    differs('standard') && entry('续费收费标准', ({ renewPricestandardName }) => renewPricestandardName || '无'),
    differs('remark') && entry('备注', ({ remarks }) => remarks, '->'),
  ]
    .filter(Boolean)
    .join('brp')
}
