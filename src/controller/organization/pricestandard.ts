/*
 * Loads both kinds of fee standards at once and shows one by tab, the courses' kind also filtered
 * by status. Ticks and deletion work on whichever kind is open. A move is shown first and then
 * sent through a queue, and a load waits for that queue, so that it brings no order older than the
 * last move.
 */
import { computed, onDeactivated, ref, watch } from 'vue'
import { go } from '@/app/history'
import { shortToast } from '@/app/prompts'
import { useTicks } from '@/component/lists/useTicks'
import { useLoaded } from '@/component/loading/useLoaded'
import type { PriceStandardRow } from '@/records/classPriceStand'
import type { Id } from '@/records/id'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'
import { deepClone } from '@/service/values/utilities'

/**
 * The labels are also what `remove` sends as `type`, so a changed wording would change the
 * request.
 */
export const tabs = ['课程收费标准', '其他收费标准'] as const
export const statuses = ['不限', '已启用', '已关闭'] as const

export const canDel = ({ courses }: PriceStandardRow) => !courses?.length

/** Lists the institution's fee standards of both kinds, orders and deletes them, and opens their editors. */
export function pricestandardCtrl() {
  const { orgId } = getLogin
  /** The orders are sent one after the other, so that the last one holds. */
  let ordering: Promise<unknown> = Promise.resolve()
  // `ordering` never rejects, so a refused order can't make the list itself fail to load.
  const {
    value: list,
    hasFailed,
    load,
  } = useLoaded(() => ordering.then(() => req('/pricestandard/getbyorg', { orgId })), { onEveryEntry: true })
  const tab = ref<(typeof tabs)[number]>('课程收费标准')
  const status = ref<(typeof statuses)[number]>('已启用')

  const isCourseTab = computed(() => tab.value === '课程收费标准')
  const standards = computed(() => list.value?.classPriceStand ?? [])
  const others = computed(() => list.value?.otherPrice ?? [])
  // A standard without `isEnable` counts as closed: it is shown under 已关闭 and 不限.
  const shown = computed(() =>
    standards.value.filter(
      ({ isEnable }) => status.value === '不限' || Boolean(isEnable) === (status.value === '已启用'),
    ),
  )

  /** Also what the filter hides. */
  const deletable = computed((): { id: Id }[] => (isCourseTab.value ? standards.value.filter(canDel) : others.value))
  const ticks = useTicks(() => deletable.value, 'id')
  // Rows that a load no longer brings must lose their ticks, or `remove` would send their ids
  // again.
  watch(deletable, ticks.keepOnly)
  // Runs when a screen that is kept alive is left, where its state would otherwise outlast the
  // visit.
  onDeactivated(ticks.clear)
  watch(tab, ticks.clear)

  async function remove() {
    const idList = ticks.rows.map(({ id }) => id)
    // With nothing ticked no request is sent.
    if (!idList.length) return
    await change('/pricestandard/deleteStand', { idList, type: tab.value })
    // The list is loaded before the success is told. A refused deletion skips both and leaves the
    // ticks for another try.
    await load()
    shortToast('删除成功')
  }

  /** Swaps a standard with the one that is shown before or after it; those hidden between them keep their places. */
  async function move(standard: PriceStandardRow, step: -1 | 1) {
    // The neighbour is looked for among the shown rows. Above the first and below the last there
    // is none, and the move ends.
    const neighbour = shown.value[shown.value.indexOf(standard) + step]
    if (!neighbour) return
    // With 乙 hidden in 甲乙丙丁, moving 甲 down swaps it with 丙 and gives 丙乙甲丁.
    const order = standards.value.map((row) => (row === standard ? neighbour : row === neighbour ? standard : row))
    // The new order is set before anything is sent, so a second quick move starts from it.
    list.value!.classPriceStand = order
    const params = { orgId, ids: order.map(({ id }) => id) }
    const sent = ordering.then(() => change('/pricestandard/setSortPricestandard', params, { quiet: true }))
    // The queue swallows a failure so that later orders still go out, while awaiting `sent` hands
    // it to the caller.
    ordering = sent.catch(() => {})
    await sent
  }

  // Without a standard the editor opens for a new one. The list goes along as a copy, apart from
  // the rows shown here.
  const openStandard = (standard?: PriceStandardRow) =>
    go('addPricestandard', {
      editPriceId: standard?.id,
      canDel: standard && canDel(standard),
      priceStandList: deepClone(standards.value),
    })

  const add = () => (isCourseTab.value ? openStandard() : go('addOtherPrice'))

  return {
    list,
    hasFailed,
    load,
    tab,
    isCourseTab,
    status,
    shown,
    others,
    ticks,
    remove,
    move,
    openStandard,
    add,
  }
}
