/*
 * Runs the order of an activity's goods: it loads the activity together with a default receiver,
 * lets the user change variant, count, channel and receiver, and pays. All of these but the
 * channel live in one `order` object, from which `cents` is derived, so a change of province or
 * variant alters the price at once. The countdown starts with each successful load that finds a
 * variant.
 */
import { computed, ref } from 'vue'
import { ask, useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import type { Id } from '@/records/id'
import type { GoodsVariant, Receiver } from '@/records/mall'
import type { Destination } from '@/screens/mall'
import { toCents } from '@/service/fees/money'
import { buyActivityPayment, type Channel } from '@/service/fees/payment'
import { purchase } from '@/service/mall/purchase'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { teacherinfo } from '@/service/session/user'
import { useCountdown } from './countdown'

export function totalCents(
  { price, postage }: Pick<GoodsVariant, 'price' | 'postage'>,
  count: number,
  province: string,
) {
  // Postage is added once per order, not per piece, and the last entry for a province wins.
  // Working in cents keeps sums exact: 1.15 yuan twice is 230.
  return toCents(price) * count + toCents(postage?.findLast(({ address }) => address === province)?.price)
}

const noAddress = { province: '', orgAddressName: '' }

async function ownAddress() {
  const reply = getLogin.orgAddressId && (await req('/address/getdetail', { id: getLogin.orgAddressId }))
  // Without an address id the request is skipped and `reply` is the falsy id itself.
  if (!reply) return noAddress
  const { province, city, area } = reply.addressDetail
  // A level named "-" is left out of the region, so the dash doesn't end up in the address.
  const region = [province, city, area].filter((name) => name !== '-').join('')
  return { province, orgAddressName: region + getLogin.orgAddressName }
}

/** The signed-in teacher, at the institution; where its address can't be had, the user chooses one before paying. */
async function ownReceiver(): Promise<Receiver & Destination> {
  return {
    ...(await ownAddress().catch(() => noAddress)),
    receiptOrgId: getLogin.orgId,
    orgName: getLogin.orgName,
    teachId: getLogin.orgTeacherId,
    teachName: teacherinfo.teacherName,
    teachPhone: teacherinfo.phone,
  }
}

export function orgActivityCtrl() {
  const { id } = useScreen('orgActivity').inputs
  const countdown = useCountdown()
  const channel = ref<Channel>('alipay')
  const showsReasons = ref(false)
  const showsOrder = ref(false)
  const showsChannels = ref(false)

  async function beginOrder(activityId: Id) {
    // Both load side by side. A failing address is already caught in `ownReceiver`, so it doesn't
    // keep the goods from being shown.
    const [receiver, activity] = await Promise.all([ownReceiver(), req('/payment/getActivityInfo', { id: activityId })])
    // `defaultIndex` counts from 1, so 2 picks goodsList[1]. An index outside the list falls back
    // to the first variant, and an empty list gives null.
    const variant = activity.goodsList[activity.defaultIndex - 1] ?? activity.goodsList[0]
    if (!variant) return null
    countdown.start(activity.time)
    showsReasons.value = true
    return { activityId, activity, receiver, variant, count: Number(variant.minBuyNum) }
  }

  /** null where there is nothing to order. */
  const { value: order, hasFailed, load } = useLoaded(async () => (id ? beginOrder(id) : null), { fillsForm: true })
  // May be read only while there is an order; with null the destructuring would throw.
  const cents = computed(() => {
    const { variant, count, receiver } = order.value!
    return totalCents(variant, count, receiver.province)
  })

  function openOrder() {
    showsReasons.value = false
    showsOrder.value = true
  }

  function chooseVariant(variant: GoodsVariant) {
    // The count starts again at the new variant's own minimum, as the old count may lie below it.
    Object.assign(order.value!, { variant, count: Number(variant.minBuyNum) })
  }

  function chooseChannel(chosen: Channel) {
    channel.value = chosen
    showsChannels.value = false
  }

  async function changeReceiver() {
    const { receiver } = order.value!
    const { receiptOrgId, teachId } = receiver
    // The answer may hold a whole receiver or just an edited address; merging keeps the fields it
    // lacks. Leaving without an answer changes nothing.
    Object.assign(receiver, await ask('orgActivityChangeAddress', { receiptOrgId, teachId }))
  }

  function pay() {
    const { activityId, variant, count, receiver } = order.value!
    const { receiptOrgId, teachId, teachName, orgName, orgAddressName, teachPhone } = receiver
    if (!orgAddressName) return showAlert('请选择收货地址')
    // The payment takes its arguments by position. `as const` makes these tuples, so that the
    // spreads below can be checked against its parameters.
    const goods = [variant.id, channel.value, null, activityId] as const
    const label = [teachName, orgName, orgAddressName, teachPhone] as const
    return purchase('推荐周边', (hear) =>
      buyActivityPayment(...goods, receiptOrgId, teachId, cents.value, count, ...label, hear),
    )
  }

  const sheets = { showsReasons, showsOrder, showsChannels, openOrder }
  const ordering = { cents, channel, chooseVariant, chooseChannel, changeReceiver, pay }
  return { order, hasFailed, load, timeLeft: countdown.text, ...sheets, ...ordering }
}
