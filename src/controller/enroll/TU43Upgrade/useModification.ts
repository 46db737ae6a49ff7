/*
 * Holds the editable form of a charge beside a copy of what is stored, and saves the difference.
 * The choosers write into `form`, `differs` compares the two, and `follow` brings both up to date
 * when the charge was changed elsewhere. `save` goes through the checks, the booking day and the
 * question about an unanswered save, then reads the charge once more before it sends. The caller
 * supplies that reading, which has to end in `follow`.
 */
import { computed, reactive } from 'vue'
import { useScreen } from '@/app/history'
import { checkAlert, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { chooseOnWheel } from '@/component/sheets/chooseOnWheel'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { ChargeInfo } from '@/records/chargeInfo'
import type { Id } from '@/records/id'
import { chargeTypes, subTypeOf } from '@/service/fees/chargeTerms'
import { toCents, yuanText } from '@/service/fees/money'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { askIfUnanswered } from '@/service/remote/unanswered'
import { isSame } from '@/service/text/listHelpers'
import { currentDay } from '@/service/values/days'
import { type FieldOf, withEdits } from '@/service/values/withEdits'
import { changeLog } from './changeLog'
import {
  checkModification,
  differences,
  type Modification,
  modificationOf,
  modificationRequest,
  unlimitedEnd,
} from './modification'

const prices = ['originAmount', 'preferentialWay', 'derateAmount', 'discount', 'amount'] as const
/**
 * Fields that make sense only as a group, such as a payer's id and name. `follow` hands them to
 * `withEdits`, so that one side's id isn't paired with the other side's name.
 */
const together: FieldOf<Modification>[][] = [
  ['shownType', 'chargeType', 'chargeSubType', 'startTime', 'endTime'],
  [...prices],
  ['payEnrollFmId', 'payerName'],
  ['salesmenId', 'salesmen'],
  ['renewPricestandardId', 'renewPricestandardName'],
]

/**
 * Figures are compared as shown, so 600 and 600.00 both read 600.00元 and don't count as a change.
 */
const yuan = (amount: string) => `${yuanText(toCents(amount))}元`
const hours = (count: string) => String(Number(count))
/** What is bought and paid, as the user is told of it, and the fields that it is entered in. */
const figures = [
  { name: '实缴金额', fields: ['payment'], shown: ({ payment }: Modification) => yuan(payment) },
  { name: '优惠后价格', fields: prices, shown: ({ amount }: Modification) => yuan(amount) },
  { name: '购买课时', fields: ['buyTimes'], shown: ({ buyTimes }: Modification) => hours(buyTimes) },
  { name: '赠送课时', fields: ['giveTimes'], shown: ({ giveTimes }: Modification) => hours(giveTimes) },
] as const

const quiet = { quiet: true }

const expired = ['该费用已过期，直接保存将可能出现', { warning: '【超期消课】' }, '是否先调整有效期？']
const archived = '财务信息已归档，修改实缴学费或支付方式时，缴费日期默认改为今天。\n如需调整为其他日期，请点击修改。'

/** The form of a charge as it was loaded; each load makes a new one. */
export function useModification(chargeId: Id, charge: ChargeInfo) {
  const { orgId, orgTeacherId: operatorId } = getLogin
  const { enrollId } = useScreen('TU43Upgrade').inputs
  // Fixed once, so the unlimited end stays the same day however late or often it is set.
  const openedAt = new Date()
  const stored = reactive(modificationOf(charge))
  // A second object on purpose: typing must not reach `stored`, or no difference would ever be
  // found.
  const form = reactive(modificationOf(charge))
  const differs = computed(() => differences(stored, form))
  const bounds = reactive({ minStartDate: '', maxStartDate: '', minEndDate: '' })

  // Only enabled standards are offered; a missing list counts as an empty one.
  const standards = useLoaded(async () => {
    const { classPriceStand } = await req('/pricestandard/getbyorg', { orgId }, quiet)
    return (classPriceStand ?? []).filter(({ isEnable }) => isEnable)
  })
  const { value: openDays } = useLoaded(() => req('/newEnroll/getOtherSpendEntryDateLimit', { orgId }, quiet))
  const { load: getcorrectTime } = useLoaded(takeDefaults, { fillsForm: true })

  /** The dates and hours that the service proposes for the type; what has been entered meanwhile stays. */
  async function takeDefaults() {
    // The form as it was when asking. A field that no longer equals it was edited meanwhile: with
    // 10 here and 15 typed, the proposed hours are dropped.
    const before = { ...form }
    const { shownType: chargeType, chargeSubType } = before
    const reply = await req('/charge/getCorrectTime', { chargeId, chargeType, chargeSubType }, quiet)
    // The type was changed again during the request, so this reply belongs to a type no longer
    // chosen.
    if (form.shownType !== chargeType) return
    const becomesTimed = form.chargeType === '按时间缴费' && stored.chargeType === '按课时缴费'
    const proposed = {
      startTime: reply.startDate && (becomesTimed ? reply.dateForCharge : reply.startDate),
      endTime: reply.endDate,
      buyTimes: reply.minTotalTimes,
    }
    for (const field of ['startTime', 'endTime', 'buyTimes'] as const) {
      if (proposed[field] && form[field] === before[field]) form[field] = String(proposed[field])
    }
    for (const bound of ['minStartDate', 'maxStartDate', 'minEndDate'] as const) {
      // A bound missing from the reply keeps its earlier value.
      bounds[bound] = reply[bound] || bounds[bound]
    }
  }

  async function chooseType() {
    const type = await chooseOption('缴费类型', chargeTypes)
    if (!type) return
    // The day of an unlimited charge is only calculated, so a timed one must have its end picked.
    // This has to come before the sub type is overwritten below.
    if (type === '按时间缴费' && form.chargeSubType === '无期限') form.endTime = ''
    // A charge by hours gets its stored sub type back, except 不限次, which goes with the timed type.
    const keepsSubType = type === '按课时缴费' && stored.chargeSubType !== '不限次'
    form.chargeSubType = keepsSubType ? stored.chargeSubType : subTypeOf(type)
    form.chargeType = type
    form.shownType = type
    // Comes last because `takeDefaults` reads the type and sub type from the form.
    await getcorrectTime()
  }

  function setEnd(day: string) {
    form.endTime = day
    form.chargeSubType = subTypeOf(form.chargeType)
  }

  function setUnlimited() {
    form.endTime = unlimitedEnd(openedAt)
    form.chargeSubType = '无期限'
  }

  async function chooseStandard() {
    // Tries again when the list hasn't arrived; if that brings nothing either, the choice is given
    // up.
    if (!standards.value.value) await standards.load()
    const offered = standards.value.value
    if (!offered) return
    const options = offered.map(({ id, name }) => ({ value: id, text: name }))
    const chosen = await chooseOnWheel<Id>({ title: '续费收费标准', options, value: form.renewPricestandardId })
    const standard = offered.find(({ id }) => isSame(id, chosen))
    if (standard) Object.assign(form, { renewPricestandardId: standard.id, renewPricestandardName: standard.name })
  }

  /** The moment that the money is booked on; nothing when the user wants to choose another day first. */
  async function bookingDate(): Promise<Date | undefined> {
    const day = form.chargeDate || currentDay()
    const { startDate = '', endDate = '' } = openDays.value ?? {}
    // Days are compared as text, which works because year, month and day are zero-padded in that
    // order. A missing limit, or limits not loaded yet, leave that side open.
    const isOpen = day >= startDate && (!endDate || day <= endDate)
    // On a closed day the user is asked only if the amount paid, the method or the day differs; a
    // mere new name keeps the old day.
    if (isOpen || !differs.value('paid', 'method', 'date')) return new Date(day)
    const answer = await checkAlert(archived, '修改缴费日期', '确认保存')
    if (answer === '确认保存') return new Date()
    // Puts today into the form but returns nothing, so the save ends and the user can pick another
    // day. Closing the question changes nothing.
    if (answer) form.chargeDate = currentDay()
  }

  async function passes(): Promise<boolean> {
    const problem = checkModification(stored, form) ?? (differs.value() ? undefined : '请在费用修改后保存！')
    if (problem) {
      await showAlert(problem)
      return false
    }
    // With only given hours filled in, the bought ones are sent as 0 instead of empty.
    form.buyTimes ||= '0'
    // The last day itself still counts as valid: an end of 2026/12/15 is expired on 2026/12/16,
    // not before.
    const isExpired = form.endTime && form.endTime < currentDay()
    if (!isExpired || !differs.value('bought', 'given')) return true
    return (await checkAlert(expired, '直接保存', '调整有效期', '提示')) === '直接保存'
  }

  /**
   * Takes over what has changed in the stored charge, except where the user has changed it too. The figures always: he
   * is told of them, and decides on them anew.
   */
  function follow(now: ChargeInfo): boolean {
    const fresh = modificationOf(now)
    // Has to be worked out before `stored` is overwritten below, or no change would show.
    const changed = figures.filter(({ shown }) => shown(stored) !== shown(fresh))
    const changes = changed.map(({ name, shown }) => `${name}已由${shown(stored)}变为${shown(fresh)}`)
    const taken = changed.flatMap(({ fields }) => fields.map((field) => [field, fresh[field]]))
    const edited = withEdits<Modification>({ opened: stored, edited: form, stored: fresh }, ...together)
    // `taken` comes last so that changed figures win over the user's own entries. If the price
    // went from 1000 to 2000, a typed reduction is replaced as well, since all price fields go
    // together.
    Object.assign(form, edited, Object.fromEntries(taken))
    // The request also carries terms that the form doesn't show; they are read from this newer
    // charge.
    charge = now
    // Filled from `now` a second time rather than from `fresh`, whose values may already be part
    // of `form`.
    Object.assign(stored, modificationOf(now))
    if (changes.length) showAlert(`该费用的${changes.join('，')}，请核对后再保存。`)
    return !changes.length
  }

  /**
   * Says whether the charge was modified. The whole form is sent, so a figure that is out of date would be booked:
   * `isAsShown` reads them again, and has the form `follow`.
   */
  async function save(isAsShown: () => Promise<boolean>): Promise<boolean> {
    let chargeDate = (await passes()) && (await bookingDate())
    if (!chargeDate) return false
    // No question may stand between the reading and the sending.
    await askIfUnanswered('/charge/modifyCharge', enrollId)
    const shownDay = form.chargeDate
    if (!(await isAsShown())) return false
    // `follow` may have brought in a day corrected elsewhere, say 2026/12/02 for 2026/08/01. If
    // the day is unchanged, the moment chosen in `bookingDate` stands.
    if (form.chargeDate !== shownDay) chargeDate = new Date(form.chargeDate)
    // Built after the reading, so that the log starts from what is stored now and not from what
    // was first opened.
    const remarks = changeLog(stored, form)
    const request = { ...modificationRequest(charge, form), chargeId, operatorId, chargeDate, remarks }
    await change('/charge/modifyCharge', request, { enrollId })
    return true
  }

  return {
    form,
    bounds,
    // Without named terms `differs` looks at all of them, so any edit counts as unsaved.
    checkinfochange: () => differs.value(),
    follow,
    chooseType,
    setEnd,
    setUnlimited,
    chooseStandard,
    save,
  }
}
