/*
 * Lets the user choose other standards, sends the pack to them and returns to the standards,
 * warning first if unsaved changes would be lost.
 */
import { ref } from 'vue'
import { backTo } from '@/app/history'
import { confirmAlert, shortToast } from '@/app/prompts'
import type { Id } from '@/records/id'
import type { PackSetting } from '@/screens/feeStandards'
import { isSame } from '@/service/text/listHelpers'

/** Copies a stored pack to other fee standards; the editor of its own standard is left without saving. */
export function usePackCopy(
  { editPriceId, priceStandList = [], isStandardChanged }: PackSetting,
  send: (pricestandardIds: Id[]) => Promise<unknown>,
) {
  const standards = priceStandList.filter(({ id }) => !isSame(id, editPriceId))
  const isCopying = ref(false)

  async function copy() {
    const question = '收费标准的修改尚未保存，复制后将丢失，确认继续吗？'
    // The question is asked only if something is unsaved; declining it keeps the choice closed.
    isCopying.value = !isStandardChanged || (await confirmAlert(question))
  }

  async function copyTo(pricestandardIds?: Id[]) {
    isCopying.value = false
    if (!pricestandardIds) return
    // Sent before leaving, so a failure keeps the user on this screen.
    await send(pricestandardIds)
    await backTo('pricestandard')
    shortToast('复制成功')
  }

  return { standards, isCopying, copy, copyTo }
}
