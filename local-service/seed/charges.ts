import { toCents, yuanText } from '@/service/fees/money'
import { addDays } from '@/service/values/days'
import type { Course, Enrollment, Id } from '../records'
import { payInto } from '../rules/fees/charges'
import type { Store } from '../store'
import type { Random } from './random'

/** How a charge stands, where it isn't paid in full and good for many more lessons. */
export interface Standing {
  /** Class hours; below 0 for those used beyond the number. */
  left?: number
  /** Days from today. */
  endsIn?: number
  /** The part that was paid. */
  paid?: number
  isByTime?: true
  leaveTimes?: string
}

const standings: Partial<Record<number, Standing>> = {
  4: { left: 2 },
  9: { paid: 0.5 },
  13: { isByTime: true, endsIn: 120 },
  17: { left: 1 },
  22: { left: -2 },
  26: { endsIn: 6 },
  31: { endsIn: -8 },
}

const payTypes = ['微信', '支付宝', '微信', '刷卡', '现金']

/** Most charges are in order; a few in every 33 aren't. */
export const standingOf = (count: number): Standing => standings[count % 33] ?? {}

/** Lets students pay by one of the packs of a course's fee standard. */
export function cashDesk(store: Store, today: string, random: Random) {
  /** Whoever has attended lessons that the service knows, used others before it kept count. */
  return function pay(enrollment: Enrollment, course: Course, attended?: number, standing: Standing = {}): Id {
    const standard = store.priceStandards.get(course.spendId)!
    const pack = random.pick(standard.pricePack)
    const [bought, given, price] = [pack.buyNum, pack.giveNum, pack.price].map(Number)
    const unused = bought + given - (attended ?? 0)
    const { endsIn, paid = 1, isByTime = false, leaveTimes } = standing
    const left = standing.left ?? (attended === undefined ? unused : random.between(5, unused))
    const history = isByTime ? 0 : unused - left
    const payDate = attended === undefined ? enrollment.createDate : addDays(today, -28 - 3 * history)
    const salesmanId = enrollment.followTeacherId
    const charge = store.charges.add({
      orgId: enrollment.orgId,
      enrollId: enrollment.id,
      courseId: course.id,
      name: `${course.name}费用`,
      type: isByTime ? '按时间缴费' : '按课时缴费',
      unitPrice: Number(standard.unitPriceStandard),
      buyHours: isByTime ? 0 : bought,
      giveHours: isByTime ? 0 : given,
      historyHours: history,
      listCents: toCents(Number(pack.originalPrice)),
      priceCents: toCents(price),
      startDate: isByTime ? payDate : '',
      endDate: endsIn ? addDays(today, endsIn) : '',
      leaveTimes: leaveTimes ?? String(pack.leaveNum).replace('不限次数', '-1'),
      payerId: store.parents.find(({ enrollId }) => enrollId === enrollment.id)?.id,
      salesmanId,
    })
    const payType = payTypes[charge.id % payTypes.length]
    const payment = { cents: charge.priceCents * paid, date: payDate, payType, handmanId: salesmanId }
    const log = ['按操作类型：新增缴费', `缴费名称：${charge.name}`, `实缴学费：${yuanText(payment.cents)}`]
    payInto(
      { store, now: new Date(`${payDate} 10:00`), operatorId: salesmanId },
      charge,
      '缴费',
      payment,
      log.join('brp'),
    )
    return charge.id
  }
}
