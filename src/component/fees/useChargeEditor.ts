import { reactive } from 'vue'
import { showOver } from '@/app/overlays'
import { checkAlert, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { OfferedPack, Payer } from '@/records/chargeInfo'
import type { EditorInputs } from '@/screens/paymentWizards'
import {
  type ChargeForm,
  checkChargeForm,
  depositQuestion,
  firstPack,
  newChargeForm,
  takePack,
  writeoffFields,
} from '@/service/fees/chargeForm'
import { payerOf } from '@/service/fees/chargeTerms'
import { deepClone } from '@/service/values/utilities'
import PackSheet from './PackSheet.vue'

/** What the service offers for a charge that is to be sold. */
export interface Offer {
  /** What the form starts with. */
  start: Partial<ChargeForm>
  packs: OfferedPack[]
  payers: Payer[]
  /** The switch for renewal reminders is shown. */
  isbuttonVisible: boolean
}

/** The form of a new charge or a renewal: it is filled from an offer, a pack and a parent's payment, and checked. */
export function useChargeEditor<Loaded extends Offer>(
  editor: 'new' | 'renewal',
  { writeoffInfo, draft }: EditorInputs<ChargeForm>,
  loadOffer: () => Promise<Loaded>,
) {
  const form = reactive(newChargeForm())
  let wasFilled = !!draft
  let lastPack: OfferedPack | undefined
  /** Packs can share a name, so the name in the form only says that one is picked. */
  const pickedPack = () => (form.priceListName ? lastPack : undefined)
  const { value: offer, hasFailed, load } = useLoaded(loadOffer, { isLater: true, fillsForm: true })

  async function open() {
    await load()
    if (!offer.value) return
    const { start, packs, payers } = offer.value
    if (draft) {
      lastPack = packs.find(({ name }) => name === draft.priceListName)
      return void Object.assign(form, deepClone(draft))
    }
    const payer = payerOf(payers)
    const paidBy = { payEnrollFmId: payer?.enrollFmId, payerName: payer?.chargeUser ?? '' }
    Object.assign(form, newChargeForm({ ...paidBy, ...start }), writeoffInfo && writeoffFields(writeoffInfo))
    const pack = firstPack(packs, editor)
    if (pack) selPriceList(pack)
    else await choosePack()
  }
  open()

  /** A second tap un-picks a pack, and leaves what it has filled. */
  function selPriceList(pack: OfferedPack) {
    if (pack === pickedPack()) form.priceListName = ''
    else wasFilled = takePack(form, pack, editor, { wasFilled, isWriteoff: !!writeoffInfo }) || wasFilled
    lastPack = pack
  }

  async function choosePack() {
    const pack = await showOver<OfferedPack>(PackSheet, { packs: offer.value!.packs, picked: pickedPack() })
    if (pack) selPriceList(pack)
  }

  /** Whether the form can be saved; the user is told why not, and asked about a deposit. */
  async function passes(): Promise<boolean> {
    const problem = checkChargeForm(form, editor)
    if (problem) {
      await showAlert(problem)
      return false
    }
    const question = depositQuestion(form)
    return !question || (await checkAlert(question, '再去看看', '登记定金')) === '登记定金'
  }

  // A payment that names no salesman could never be written off if the row were locked.
  const isSalesmanFixed = !!writeoffInfo?.salesmenId && !(editor === 'new' && writeoffInfo.type === '线下课程')
  return {
    kind: editor,
    form,
    offer,
    hasFailed,
    isWriteoff: !!writeoffInfo,
    isSalesmanFixed,
    open,
    choosePack,
    passes,
  }
}

export type ChargeEditor = ReturnType<typeof useChargeEditor>
