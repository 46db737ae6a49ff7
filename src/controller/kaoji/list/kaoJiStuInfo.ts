/*
 * Loads one candidate on every entry, and lets the user record a payment or save the ticket
 * picture to the phone. Opening or closing the payment dialog resets the typed amount to the one
 * in the record. A payment is checked, sent and written into that record, and only then does the
 * dialog close.
 */
import { ref, watch } from 'vue'
import { go, useScreen } from '@/app/history'
import { prompt, showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { saveImage } from '@/service/media/album'
import { change, req } from '@/service/remote/requests'
import { checkAmountPaid } from '../amountPaid'

/** A candidate of an approved session, with his fee and his admission ticket. */
export function kaoJiStuInfoCtrl() {
  const { id, geSceneApplyId, geOrgId } = useScreen('kaoJiStuInfo').inputs
  const { value: stu, hasFailed, load } = useLoaded(() => req('/kaoJi/getGeStuDetail', { id }), { onEveryEntry: true })

  const isPaying = ref(false)
  const typedFee = ref('')
  watch(isPaying, () => {
    typedFee.value = String(stu.value?.realCharge ?? '')
  })

  async function okUpdateFee() {
    const fee = typedFee.value
    const problem = checkAmountPaid(fee, stu.value!.fee)
    if (problem) return showAlert(problem)
    await change('/kaoJi/chargeStu', { id, fee })
    // Set by hand because the record isn't loaded again here. A failed request throws before this,
    // so the old amount stays.
    stu.value!.realCharge = fee
    isPaying.value = false
  }

  async function xiaZai() {
    const { zkzImageUrl } = await req('/kaoJi/downloadZKZImage', { id })
    // Without a picture, or if it wasn't saved, the message of success is left out.
    if (!zkzImageUrl || !(await saveImage(zkzImageUrl, ''))) return
    await prompt({ title: '提示', text: '学员准考证已保存到手机相册。', buttons: ['确定'] })
  }

  const edit = () => go('entryStu', { geSceneApplyId, geOrgId, kaoJiStuId: id })

  return { stu, hasFailed, load, isPaying, typedFee, okUpdateFee, xiaZai, edit }
}
