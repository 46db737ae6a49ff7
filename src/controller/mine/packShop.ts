/*
 * Holds the state of a pack shop: the type, the chosen pack, the quantity and the channel. The
 * shelf follows from the type, the listed packs from the shelf, and the order from the chosen pack
 * and the quantity, so a view changes the first values and reads the rest. `buy` hands the result
 * to the purchase flow.
 */
import { computed, reactive, ref, watch } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import { isIos } from '@/plugins/device'
import type { Id } from '@/records/id'
import type { Pack, PackType } from '@/records/mall'
import { buyMsgPayment, type Channel } from '@/service/fees/payment'
import { orderOf } from '@/service/mall/packs'
import { purchase } from '@/service/mall/purchase'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

/** The pack that is chosen at the start, the fewest units of an order, and which packs are listed. */
const shelves: Record<PackType, { firstId: Id; fewest: number; lists: (pack: Pack) => unknown }> = {
  空间流量包: { firstId: 1036, fewest: 2, lists: ({ goodsType }) => goodsType === '专业版' },
  视频流量包: { firstId: 1053, fewest: 1, lists: ({ goodsType }) => goodsType === '视频流量包' },
  短信包: { firstId: 1046, fewest: 2, lists: ({ isVip }) => isVip },
}

/** Sells the packs of one type at a time. Storage and video packs come together, so `type` may change between them. */
export function usePackShop(firstType: PackType) {
  const type = ref(firstType)
  const shelf = computed(() => shelves[type.value])
  const chosenId = ref(shelf.value.firstId)
  const quantity = ref(shelf.value.fewest)
  const channel = ref<Channel>(isIos ? 'alipay' : 'wx')

  // Only a change of type gets here, since each type has one fixed shelf. Without the reset, the
  // chosen id would belong to the old shelf and `current` would be undefined.
  watch(shelf, ({ firstId, fewest }) => {
    chosenId.value = firstId
    quantity.value = fewest
  })

  const {
    value: all,
    hasFailed,
    load,
  } = useLoaded(
    async () => {
      // Asks by the first type, not the current one: storage and video packs arrive in one reply,
      // and changing the tab only filters it.
      const { productList, payMode } = await req('/payment/getGoodsList', {
        type: firstType === '短信包' ? '短信包' : '空间流量包',
        orgTeacherId: getLogin.orgTeacherId,
      })
      // `payMode` may be a number or a text. The value 1 overrides the channel that was set for
      // the device.
      if (String(payMode) === '1') channel.value = 'alipay'
      return productList
    },
    { fillsForm: true },
  )

  const packs = computed(() => all.value?.filter(shelf.value.lists))
  const current = computed(() => packs.value?.find(({ id }) => isSame(id, chosenId.value)))
  const order = computed(() => current.value && orderOf(current.value, quantity.value))

  // Another pack keeps the quantity unless the caller gives one, so three units stay three.
  function choose({ id }: Pack, units = quantity.value) {
    chosenId.value = id
    quantity.value = units
  }

  function chooseChannel(chosen: Channel) {
    channel.value = chosen
  }

  async function buy() {
    if (!current.value) return
    const { id } = current.value
    // Computed again from the pack and the quantity at the moment of buying. Three units of the
    // video pack at 19.9 give 5970 cents and a count of 3.
    const { cents, count } = orderOf(current.value, quantity.value)
    await purchase(type.value, (hear) => buyMsgPayment(id, channel.value, null, cents, count, hear))
  }

  // Unwraps the refs, so a view can assign `shop.type` directly and still set off the reset above.
  return reactive({
    type,
    shelf,
    packs,
    hasFailed,
    load,
    current,
    quantity,
    order,
    choose,
    channel,
    chooseChannel,
    buy,
  })
}

export type PackShop = ReturnType<typeof usePackShop>
