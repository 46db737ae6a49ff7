/*
 * Supplies the finance overview, the charts by month and the paged lists of cash flow and lesson
 * worth. Cash flow comes from readBooks and lesson worth from readProduction; both are summed by
 * month in cents and turned into yuan at the end. The books give entries, which are the rows as
 * booked, and shares, which are the amounts by the month that bears them; rows come from the
 * former and sums from the latter. A single entry is opened through deskForEntry.
 */
import type { DaySummary } from '@/records/reports'
import { yuanText } from '@/service/fees/money'
import { addDays, addMonths, dateToStr, momentText, monthOf } from '@/service/values/days'
import type { MonthRange } from '@/service/values/monthRange'
import type { Actions, Context } from '../../context'
import type { CashFlowEntry, ChargeLog, Id } from '../../records'
import { type Entry, expectedIn } from '../../rules/fees/ledger'
import { deskForEntry, handmanOf, payerNameOf, readBooks } from '../../rules/finance/bookkeeping'
import { sumOf } from '../../rules/finance/cashFlow'
import { isTrial, lessonsIn, readProduction } from '../../rules/finance/production'
import { managerTags } from '../../rules/staff/rights'
import { rate } from '../../rules/teaching/attendance'
import {
  daysOf,
  isIn,
  monthLabel,
  monthSums,
  ofMonth,
  type Period,
  pageByMonth,
  periodOf,
} from '../../rules/values/months'
import type { Store } from '../../store'

/**
 * Counts attendance from the lessons of the period and fee events from the charge logs made in it.
 * The attendance rate leaves unhandled marks out of its base: 8 present, 1 on leave, 1 truant and
 * 5 unhandled is a rate of 8 in 10, not 8 in 15.
 */
function summaryOf(store: Store, orgId: Id, period: Period): DaySummary {
  const entries = lessonsIn(store, orgId, period).flatMap((hour) => expectedIn(store, hour))
  const marked = (state: Entry['state']) => entries.filter((entry) => entry.state === state).length
  const logs = store.charges
    .where('orgId', orgId)
    .flatMap(({ id }) => store.chargeLogs.where('chargeId', id))
    .filter(({ madeAt }) => isIn(period)({ date: dateToStr(madeAt) }))
  // Counts log lines, not charges, so a charge topped up twice in the period counts twice.
  const logged = (type: ChargeLog['type']) => logs.filter((log) => log.type === type).length
  return {
    chuQin: marked('出勤'),
    qingJia: marked('请假'),
    kuangKe: marked('旷课'),
    weiChuLi: marked('未处理'),
    chuQinlv: rate(marked('出勤'), entries.length - marked('未处理')),
    shiKe: entries.filter((entry) => isTrial(entry) && entry.state === '出勤').length,
    baoMing: logged('缴费'),
    xuFei: logged('续费'),
    buJiao: logged('补缴'),
    tuiFei: logged('退费'),
  }
}

/**
 * Gives the charts a plain number, where the lists use text from yuanText.
 */
const inYuan = (rows: { cents: number }[]) => sumOf(rows) / 100

/** What came in, less what went out. */
const liuShuiOf = (context: Context, orgId: Id, range: MonthRange) =>
  monthSums(range, readBooks(context, orgId, daysOf(range)).shares, inYuan)

/**
 * Lesson worth is summed on the lessons themselves; there are no shares here as in the books.
 */
const chanZhiOf = (context: Context, orgId: Id, range: MonthRange) =>
  monthSums(range, readProduction(context, orgId, daysOf(range)), inYuan)

/**
 * Direction decides, not sign: the reversal of an income stays an income with a negative amount,
 * so the pair sums to zero here and never shows up as an expense.
 */
const incomeOf = (shares: CashFlowEntry[]) => yuanText(sumOf(shares.filter(({ inOut }) => inOut === '流入')))
/**
 * Expenses are stored as negative cents, so the sum is turned round for display.
 */
const expenseOf = (shares: CashFlowEntry[]) => yuanText(-sumOf(shares.filter(({ inOut }) => inOut === '流出')))

/** A row of the list has no field for the student, nor for the months that it is spread over. */
function summaryLine(store: Store, entry: CashFlowEntry): string {
  // Puts the payer and the spread before the remarks, as in 测小雨 · 分摊3个月 · 样例. A payer whom the
  // remarks already name is not repeated, and an empty name drops out because any text includes
  // the empty one. Months of 0 or undefined are filtered out as well.
  const { remarks, months } = entry
  const payer = payerNameOf(store, entry)
  return [!remarks.includes(payer) && payer, months && `分摊${months}个月`, remarks].filter(Boolean).join(' · ')
}

export default {
  getInfo({ orgId }, context) {
    const { tags } = context.requireTag(orgId, ...managerTags)
    const today = dateToStr(context.now)
    // Five months back plus the current one makes a chart of six.
    const range = { startDate: addMonths(monthOf(today), -5), endDate: monthOf(today) }
    // Offsets count from today and both ends are included, so -6 to 0 is seven days and -1 to -1
    // is yesterday alone.
    const days = (first: number, last: number) =>
      summaryOf(context.store, orgId, { first: addDays(today, first), last: addDays(today, last) })
    // Each block is present only for a member with its tag. Without the tag the spread adds no
    // keys, and its figures are not computed.
    return {
      ...(tags.includes('gl_finance_tag') && { liuShui: liuShuiOf(context, orgId, range) }),
      ...(tags.includes('analysis_tag') && {
        day7: days(-6, 0),
        zuoRi: days(-1, -1),
        jinRi: days(0, 0),
        chanZhi: chanZhiOf(context, orgId, range),
      }),
    }
  },

  getLiuShui: (sent, context) => ({ liuShui: liuShuiOf(context, sent.orgId, sent) }),

  getChanZhi: (sent, context) => ({ chanZhi: chanZhiOf(context, sent.orgId, sent) }),

  getLiuShuiInfo(sent, context) {
    // The type list narrows the entries and the shares together, so rows and totals speak of the
    // same selection.
    const { entries, shares } = readBooks(context, sent.orgId, periodOf(sent), sent.search, sent.typeList)
    // The shares are passed to the paging too, so that a month which only bears part of a spread
    // expense still appears, with sums but no rows.
    return {
      liuShui: pageByMonth(entries, sent, shares).map(({ month, rows }) => ({
        month: monthLabel(month),
        monthIncome: incomeOf(ofMonth(shares, month)),
        monthExpend: expenseOf(ofMonth(shares, month)),
        listData: rows.map((entry) => ({
          id: entry.id,
          inOut: entry.inOut,
          type: entry.type,
          num: yuanText(entry.cents),
          date: entry.date,
          handman: handmanOf(context.store, entry),
          remarks: summaryLine(context.store, entry),
          isWriteOff: entry.reversesId !== undefined,
        })),
      })),
      totalNum: entries.length,
      totalIncome: incomeOf(shares),
      totalExpend: expenseOf(shares),
    }
  },

  getLiuShuiDetails({ orgId, id }, context) {
    const [entry, { store }] = deskForEntry(context, orgId, id)
    // The amount goes out as a signed number in yuan, so an expense is negative here; the editor
    // has to send it back without the sign.
    const { inOut, type, cents, date, handmanId, payType, remarks, months, medias, enrollId, madeAt } = entry
    return {
      inOut,
      type,
      num: cents / 100,
      date: new Date(date).getTime(),
      handman: handmanOf(store, entry),
      handmanId,
      payType,
      remarks,
      fenTanVal: months,
      medias,
      enrollId,
      enrollName: payerNameOf(store, entry),
      operateMan: store.orgTeachers.get(entry.operatorId)?.aliasname ?? '系统',
      operateDate: momentText(madeAt),
    }
  },

  getChanZhiInfo(sent, context) {
    // A lesson may come without a teacher; its row then has an empty type and shows the class name
    // alone.
    const lessons = readProduction(context, sent.orgId, periodOf(sent), sent.search)
    return {
      chanZhi: pageByMonth(lessons, sent).map(({ month, rows }) => ({
        month: monthLabel(month),
        total: yuanText(sumOf(ofMonth(lessons, month))),
        listData: rows.map(({ teacher, className, personTimes, time, cents }) => ({
          type: teacher ? '主课' : '',
          name: teacher ? `${teacher.aliasname} · ${className}` : className,
          personTimes,
          time,
          num: yuanText(cents),
        })),
      })),
      totalNum: lessons.length,
      xiaoKeNum: lessons.reduce((sum, { personTimes }) => sum + personTimes, 0),
      totalChanZhi: yuanText(sumOf(lessons)),
    }
  },
} satisfies Actions<'admin'>
