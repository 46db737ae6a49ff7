/*
 * Loads the storage offers, preselects one with a payment channel, and follows the payment until
 * it has a result. The result decides the title and what going back does.
 */
import { computed, ref } from 'vue'
import { back, useGoBack } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { SpaceOffer } from '@/records/mall'
import { type Channel, createPayment, type PaymentOutcome } from '@/service/fees/payment'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

const titles = { 成功: '购买成功', 失败: '处理中', 超时: '处理超时' }

/** The simple storage purchase that messages lead to. */
export function buySpaceController() {
  const chosen = ref<SpaceOffer>()
  const channel = ref<Channel>('wx')
  const result = ref<keyof typeof titles>()
  const title = computed(() => (result.value ? titles[result.value] : '购买空间'))

  const {
    value: offers,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      const { spaceList, payMode } = await req('/storage/getBuySpaceInfo', { orgTeacherId: getLogin.orgTeacherId })
      // The first hot offer is preselected, else the first of all; an empty list leaves nothing
      // chosen.
      chosen.value = spaceList.find(({ isHot }) => isHot) ?? spaceList[0]
      // The mode is compared as text, so 1 and '1' both mean `alipay`; any other value gives `wx`.
      channel.value = String(payMode) === '1' ? 'alipay' : 'wx'
      return spaceList
    },
    { fillsForm: true },
  )

  function hear(outcome: PaymentOutcome) {
    // While the payment is still waiting, the screen stays as it is.
    if (outcome !== '等待') result.value = outcome
  }

  function closeResult() {
    result.value = undefined
  }
  // With a result on show, going back closes just that; the next time it leaves the screen.
  useGoBack(() => (result.value ? closeResult() : back()))

  async function pay() {
    try {
      await createPayment(chosen.value!.id, channel.value, hear)
    } catch (error) {
      // Without an order nothing is being processed.
      closeResult()
      throw error
    }
  }

  return { title, offers, hasFailed, load, chosen, channel, pay, result, closeResult }
}
