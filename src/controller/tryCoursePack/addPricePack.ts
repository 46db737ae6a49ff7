/*
 * Edits one price pack on a deep clone of the pack handed in, so the opener's pack stays untouched
 * until the form is answered. Both confirm and remove finish through answer(form), and the type
 * they leave on the form tells the standard's save whether the pack is to be added, changed or
 * deleted. Only copying sends a request from here.
 */
import { computed, reactive, watch } from 'vue'
import { leaveScreen } from '@/app/backButton'
import { useScreen } from '@/app/history'
import { confirmAlert, showAlert } from '@/app/prompts'
import { isNull } from '@/app/values'
import { useUnsavedGuard } from '@/component/frame/useUnsavedGuard'
import { moneyShowTxt, toCents, wrongAmount } from '@/service/fees/money'
import { change } from '@/service/remote/requests'
import { deepClone } from '@/service/values/utilities'
import { usePackCopy } from './usePackCopy'

/** Edits a copy of a fee standard's price pack; saving is left to the standard. */
export function addPricePackCtrl() {
  const { inputs, answer } = useScreen('addPricePack')
  const { noRepeatName, unitPriceStandard } = inputs
  const form = reactive(deepClone(inputs.pricePack))
  const isNew = form.firstAdd === true
  const isChanged = useUnsavedGuard(() => form)
  // A stored '0' is put into words for the form, and goes back in those words when the pack is
  // answered.
  if (form.leaveNum === '0') form.leaveNum = '不可请假'

  /** The service copies what it has stored. */
  const canCopy = computed(() => !isNew && !form.type && !isChanged())
  const copying = usePackCopy(inputs, (pricestandardIds) =>
    change('/pricestandard/copyPricePack', { pricePackId: form.id!, pricestandardIds }),
  )

  watch(
    // As text: the field turns a stored number into one, which isn't a change.
    () => String(form.buyNum ?? ''),
    (hours) => {
      const cents = toCents(unitPriceStandard)
      // With a unit price of 100 (10000 cents), 12 hours give 10000 * 12 / 100 = '1200'. Clearing
      // the hours clears the price too, and without a unit price a typed one stays.
      if (cents) form.originalPrice = hours && String((cents * Number(hours)) / 100)
    },
  )

  function findProblem(): string | undefined {
    const { name, originalPrice, price, buyNum, giveNum, validTime } = form
    if (!name) return '请填写价格名称，如期费！'
    if (isNull(originalPrice)) return '请填写展示原价！'
    if (isNull(price)) return '请填写优惠后价格！'
    if (Number(price) > Number(originalPrice)) return '优惠后价格不可大于原价！'
    // Number('') is 0, so an empty count and '0' are alike here: a pack needs hours, free hours or
    // a limited validity.
    if (!Number(buyNum) && !Number(giveNum) && validTime === '无期限') return '请填写购买或赠送课时或选择有效时长！'
    if (noRepeatName.includes(name)) return '价格套餐名称重复，请修改！'
    return wrongAmount('展示原价', originalPrice)
  }

  function confirm() {
    const problem = findProblem()
    if (problem) return showAlert(problem)
    form.price = moneyShowTxt(form.price)
    form.originalPrice = moneyShowTxt(form.originalPrice)
    // A pack without an id stays '新增' however often it is reopened. A stored one that is confirmed
    // unchanged keeps the type it came with, such as a '修改' from an earlier visit.
    if (!form.id) form.type = '新增'
    else if (isChanged()) form.type = '修改'
    return answer(form)
  }

  async function remove() {
    if (!(await confirmAlert('您确定要删除该价格套餐吗？\n一旦删除，无法恢复。'))) return
    form.type = '删除'
    await answer(form)
  }

  return { form, isNew, canCopy, ...copying, confirm, cancel: leaveScreen, remove }
}
