/*
 * Plays desk and online payments through the same rule functions that real requests would need, so
 * that charges, logs and cash come about together. It builds on courses, price standards,
 * enrollments and charges that are already in the store, and picks its charges from them by what
 * they owe, when they end and who has left. Desk steps share one desk with the recruiter as
 * operator; online steps take their time from `paid`. Later steps reuse ids that earlier ones
 * returned, so the order matters.
 */
import { addDays } from '@/service/values/days'
import type { Charge, Org } from '../records'
import { placesIn } from '../rules/classes/classStudents'
import { chargeStatusOf, owedOf } from '../rules/fees/chargeStates'
import { invalidate, placeOf, refund, renew, sell, topUp } from '../rules/fees/charges'
import { markWrittenOff, payByCode, payerOf, payOnline, renewOnline, topUpOnline } from '../rules/fees/onlinePayments'
import { bookIncome, readPayment } from '../rules/finance/cashFlow'
import type { Store } from '../store'

const otherPrices = [
  ['材料', '美术材料包', 12_000, '一学期的画纸、颜料和黏土'],
  ['周边', '舞蹈练功服', 8_800, ''],
  ['活动', '周末写生', 15_000, '含交通和午餐'],
  ['考级', '中国舞考级报名', 26_000, ''],
] as const

/** A child that the school doesn't know yet. */
const stranger = (name: string, sex: 0 | 1, age: number, phone: string, remarks = '') => ({
  child: { name, sex, age },
  parent: { name: `${name}妈妈`, role: '妈妈', phone, remarks },
})

/** What happened at a school's cash desk beside first payments, and what parents paid online in the last days; where it has a recruiter. */
export function seedPayments(store: Store, { id: orgId }: Org, today: string) {
  const course = store.courses.where('orgId', orgId).find(({ name }) => name === '创意美术')
  const salesmanId = store.orgTeachers.where('orgId', orgId).find(({ phone }) => phone === '13800000004')?.id
  // Leaves before the first write, so a school without the course or the recruiter gets none of
  // this, not even the labels.
  if (!course || !salesmanId) return
  const now = new Date(`${today} 08:30`)
  const desk = { store, now, operatorId: salesmanId }
  const cash = (cents: number) => ({ cents, date: today, payType: '微信', handmanId: salesmanId })
  /** On the days of this month, which is what the lists show first. */
  const paid = (yuan: number, daysAgo: number, payType: '微信' | '支付宝' = '微信') => {
    // Goes back to the first of the month at most: on the 3rd, 6 days ago becomes 2, which is the
    // 1st. On the 1st everything falls on today.
    const day = addDays(today, -Math.min(daysAgo, now.getDate() - 1))
    // The minute comes from `daysAgo`, so payments moved to the same earlier day still differ: 4
    // and 5 give 19:14 and 19:15. Today's carry 08:30 instead, as an evening hour would lie after
    // `now`.
    return { cents: yuan * 100, payType, now: day === today ? now : new Date(`${day} 19:${10 + daysAgo}`) }
  }

  for (const label of ['老带新', '暑期特惠', '团购']) store.chargeLabels.add({ orgId, label })
  for (const [type, name, cents, remark] of otherPrices) store.otherPrices.add({ orgId, type, name, cents, remark })
  const standard = store.priceStandards.get(course.spendId)!
  const pack = { name: '10+2 课时包', buyNum: 10, giveNum: 2, originalPrice: '1200.00', price: '1000.00' }
  // The first pack supplies the fields that `pack` doesn't set; the new id comes last so that it
  // replaces the copied one.
  standard.pricePack.push({ ...standard.pricePack[0], ...pack, id: store.newId() })

  const charges = store.charges.where('orgId', orgId)
  // These three lists are fixed before any payment, so `owing.at(-2)` stays the same charge after
  // the last one has been topped up.
  const owing = charges.filter((charge) => owedOf(store, charge) > 0)
  const ending = charges.filter((charge) => !charge.endDate && chargeStatusOf(store, charge, today) === '即将到期')
  const lost = charges.filter(({ enrollId }) => store.enrollments.get(enrollId)!.state === '流失')
  // Takes the terms of an existing charge without its id, so that the new sale doesn't carry the
  // old one's.
  const sale = ({ id: _, ...terms }: Charge, cents: number) => ({
    terms: { ...terms, historyHours: 0 },
    payment: cash(cents),
    log: `缴费名称：${terms.name}`,
  })

  // The log text repeats the amount by hand: 20,000 cents are the 200.00 in it. Change both
  // together.
  topUp(desk, owing.at(-1)!, cash(20_000), '按操作类型：补缴brp补缴金额：200.00')
  topUpOnline(store, owing.at(-2)!, paid(300, 2))
  const renewed = ending.at(-1)!
  renew(desk, renewed, sale(renewed, renewed.priceCents), { left: true, beyondCount: true, beyondEnd: true })
  renewOnline(store, ending.at(-2)!, paid(1000, 1, '支付宝'))
  refund(desk, lost[0], 30_000, '按操作类型：退费brp退费金额：300.00brp备注：搬家')
  invalidate(desk, lost[1])
  const { enrollId } = owing.at(-1)!
  bookIncome(desk, cash(12_000), { orgId, enrollId, type: '材料', remarks: '美术材料包' })

  // The base of all three codes. `open` gets no `cents`, and is paid with 500, 1000 and 800 yuan
  // below; the other two name a sum that their payment matches, such as 15,000 cents and 150 yuan.
  const code = { orgId, salesmanId, type: '学费', remarks: '', lastDay: '' } as const
  const open = store.payCodes.add(code)
  const outing = store.payCodes.add({
    ...code,
    type: '活动',
    cents: 15_000,
    remarks: '周末写生',
    lastDay: addDays(today, 20),
  })
  const own = store.payCodes.add({ ...code, enrollId: owing.at(-3)!.enrollId, cents: 20_000, remarks: '学费尾款' })
  const known = payerOf(store, enrollId, now)
  payByCode(store, open, paid(500, 0), stranger('夏小满', 0, 6, '13600000011', '想报周六的美术课'))
  // Hands on only the child and the parent, while the next two payments pass all that `payerOf`
  // returned.
  payByCode(store, open, paid(1000, 1), { child: known.child, parent: known.parent })
  payByCode(store, outing, paid(150, 3), known)
  payByCode(store, own, paid(200, 2), known)
  const doubled = payByCode(store, open, paid(800, 6), stranger('白若溪', 0, 8, '13600000012'))
  // Marked by the id that `payByCode` returned; no charge is sold for it here.
  markWrittenOff(store, store.onlinePayments.get(doubled)!, now)

  const sold = { orgId, salesmanId }
  // Has to find a class with a free place today, since its id and ages are read without a check.
  const roomy = store.classes
    .where('courseId', course.id)
    .find(({ id, fullClassNum }) => placesIn(store, id, today).length < fullClassNum!)!
  // Somebody in the school who has no place in that class yet. The age is known only from
  // `payerOf`, so the age test comes after the mapping; both ends of the range count.
  const newcomer = store.enrollments
    .where('orgId', orgId)
    .filter(({ id, state }) => state === '在读' && !placeOf(store, id, roomy.id, today))
    .map(({ id }) => payerOf(store, id, now))
    .find(({ child }) => child.age >= roomy.age[0] && child.age <= roomy.age[1])!
  const chosen = { ...sold, paySource: '线下课程', courseId: course.id, info: course.name } as const
  payOnline(store, paid(1000, 0, '支付宝'), { ...chosen, ...newcomer, classIds: [roomy.id] })
  payOnline(store, paid(1000, 2), { ...chosen, ...stranger('江一帆', 1, 7, '13600000013'), classIds: [] })
  payOnline(store, paid(199, 4), {
    ...sold,
    ...stranger('孟星辰', 1, 5, '13600000014'),
    paySource: '团购',
    info: '三人成团体验课',
  })
  payOnline(store, paid(99, 4), {
    ...sold,
    ...stranger('安可', 0, 4, '13600000015'),
    paySource: '秒杀',
    info: '周末秒杀',
  })
  payOnline(store, paid(69, 5), { ...sold, ...known, paySource: '线上课程', info: '简笔画入门' }, '线上课程')
  payOnline(store, paid(180, 5), { ...sold, ...known, paySource: '比赛', info: '少儿书画大赛' })

  const further = sale(owing.at(-1)!, 100_000)
  // The online payment has to exist first, as its id is what the sale below is written off
  // against. Both are 100,000 cents.
  const writeoff = { writeoffId: payByCode(store, open, paid(1000, 5), known), writeoffType: '收款码支付' }
  // The later fields replace those of the charge that was copied. They fit the pack added above:
  // 10 hours at 120 yuan list at 120,000 cents and sell for 100,000.
  sell(desk, {
    terms: {
      ...further.terms,
      courseId: course.id,
      name: '创意美术费用',
      unitPrice: 120,
      buyHours: 10,
      giveHours: 2,
      listCents: 120_000,
      priceCents: 100_000,
    },
    payment: readPayment(desk, orgId, further.payment, writeoff),
    log: '按操作类型：新增缴费brp支付方式：芸栩平台',
  })
}
