/*
 * Handles the student's charge cards and other fees, and leads to the screens where money is
 * taken. An operation begins in start, which either acts on the only valid card or turns on
 * selection; tapCard then passes the chosen card to operate. `pending` and `isSelecting` carry the
 * operation between those two calls. Outside a selection, a tap opens the card's menu instead.
 */
import { computed, onDeactivated, reactive, ref } from 'vue'
import { ask, go } from '@/app/history'
import { useOverlay } from '@/app/overlays'
import { shortToast } from '@/app/prompts'
import type { Inputs } from '@/app/screens'
import { checkEditor } from '@/component/fees/offerChargeActions'
import { waitingRenewal } from '@/component/fees/startWriteoff'
import { chooseOption } from '@/component/sheets/chooseOption'
import type { FeeCard } from '@/records/chargeInfo'
import type { OtherFee } from '@/records/otherPrice'
import { change } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'
import { openCardMenu } from './cardMenu'
import type { StoredStudent } from './storedStudent'

type Operation = '补缴' | '续费'

/**
 * A card suits exactly one operation: with isEnoughPay set it can be renewed, and with it false or
 * missing it takes an extra payment.
 */
const suits = (operation: Operation, { isEnoughPay }: FeeCard) => !!isEnoughPay === (operation === '续费')

const wizards = [
  { id: 'payEnroll', text: '课程报名/分班' },
  { id: 'renewalProcess', text: '续费' },
  { id: 'payOtherSpendProcess', text: '缴纳其他费用(材料、活动等)' },
] as const

/** The student's charges and other fees, and the ways to take money from him. */
export function useFees(student: StoredStudent, { showsOtherFees = false, afterRenewal }: Inputs<'TU42stustatus'>) {
  const { enrollId } = student
  const otherFees = computed(() => student.trace.card?.otherPriceList ?? [])
  const showsPast = ref(false)
  const showsOthers = ref(showsOtherFees)
  /** While one of several cards is chosen for the `pending` operation. */
  const isSelecting = ref(false)
  // The starting value has no effect, because start sets it before a card can be selected.
  const pending = ref<Operation>('补缴')
  useOverlay(isSelecting)

  function endSelection() {
    isSelecting.value = false
  }
  onDeactivated(() => {
    showsPast.value = false
    showsOthers.value = false
  })

  async function pay() {
    // Renewal is offered only to a student whose record has isSpend; the other two wizards are
    // open to everybody.
    const offered = wizards.filter(({ text }) => text !== '续费' || student.record.isSpend)
    const wizard = await chooseOption<(typeof wizards)[number]['id']>('缴费分班', offered)
    if (wizard) await go(wizard, { enrollId })
  }

  /** What the parents have renewed online is written off, and not taken a second time. */
  async function operate({ chargeId }: FeeCard) {
    // Ended before any navigation, so the selection isn't still on when the user comes back.
    endSelection()
    if (pending.value === '补缴') return go('TU43PayExtra', { chargeId, enrollId })
    // Asked before the renewal editor: a waiting online renewal goes to renewalProcess and the
    // steps below are skipped.
    const writeoffInfo = await waitingRenewal(chargeId, enrollId)
    if (writeoffInfo) return go('renewalProcess', { writeoffInfo })
    // Awaited first, so a rejection keeps the renewal screen from opening.
    await checkEditor('TU43Renew', chargeId)
    await go('TU43Renew', { chargeId, enrollId, returnTo: afterRenewal })
  }

  async function start(operation: Operation) {
    pending.value = operation
    // With a single valid card there is nothing to choose. The suitability check is skipped here,
    // as `operations` lists an operation only if some valid card suits it, which can then only be
    // this one.
    if (student.validCards.length === 1) return operate(student.validCards[0])
    isSelecting.value = true
    shortToast(`请选择需要${operation}的费用`)
  }

  const isSelectable = (card: FeeCard) =>
    isSelecting.value && !card.isInvalid && !card.isComplete && suits(pending.value, card)

  async function tapCard(card: FeeCard) {
    // During a selection a tap on an unsuitable card ends it and does nothing else. The menu opens
    // only when no selection is on.
    if (isSelectable(card)) await operate(card)
    else if (isSelecting.value) endSelection()
    else await openCardMenu(student, card)
  }

  async function addOtherFee() {
    await ask('payOtherSpendProcess', { enrollId, isForOtherFees: true })
    // Leaving the screen folds this list through onDeactivated, so it is unfolded after the return
    // to show the result.
    showsOthers.value = true
  }

  async function deleteOtherFee({ id }: OtherFee) {
    // Type and price together stand for the fee's state, so an edit made elsewhere shows up as
    // well as a deletion, for which the reader gives undefined.
    await student.refuseIfChanged(({ enrollStatusTrace }) => {
      const fee = enrollStatusTrace.card?.otherPriceList.find((each) => isSame(each.id, id))
      return fee && [fee.type, fee.price]
    }, '该费用')
    await change('/charge/deleteOtherChargeHistory', { otherChargeId: id })
    // Done after the request has succeeded, so a failed deletion keeps the fee in the list. The
    // new array goes into the shared record, from which `otherFees` is computed.
    student.trace.card!.otherPriceList = otherFees.value.filter((fee) => !isSame(fee.id, id))
  }

  async function openOtherFee(fee: OtherFee) {
    const { id, type, price } = fee
    const chosen = await chooseOption(`${type} ${price}元`, [
      { id: 'edit', text: '修改费用信息' },
      { id: 'delete', text: '删除费用', danger: true },
    ])
    if (chosen === 'edit') {
      await ask('shouRuDetails', { id, inOut: '流入', type: '其他' })
      showsOthers.value = true
    } else if (chosen) await deleteOtherFee(fee)
  }

  return reactive({
    pastCards: computed(() => student.trace.card?.cardList?.filter(({ isInvalid }) => isInvalid) ?? []),
    otherFees,
    operations: computed(() =>
      (['补缴', '续费'] as const).filter((operation) => student.validCards.some((card) => suits(operation, card))),
    ),
    showsPast,
    showsOthers,
    isSelecting,
    isSelectable,
    endSelection,
    pay,
    start,
    tapCard,
    addOtherFee,
    openOtherFee,
  })
}

export type Fees = ReturnType<typeof useFees>
