/*
 * Loads the storage quota of the organisation and turns the one reply into what the status screen
 * shows: the whole, a headline, the parts and the free periods that have ended. The `type` of the
 * reply decides between unlimited, ended, limited and empty. The derived values read the reply as
 * present, so a view must not touch them until `quota` has arrived.
 */
import { computed, ref } from 'vue'
import { useLoaded } from '@/component/loading/useLoaded'
import { figuresOf, gigabytes, isEmptyPart, remainder } from '@/service/mall/quota'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'

export function storageSpaceController() {
  const {
    value: quota,
    hasFailed,
    load,
  } = useLoaded(() => req('/storageOrg/getStorageInfo', { orgId: getLogin.orgId, sizeType: 'GB' }, { quiet: true }), {
    onEveryEntry: true,
  })

  // Type 1 has no limit, so its total is a word instead of a number. Types 2 and 4 show a full bar
  // whatever share the reply gives.
  const whole = computed(() => {
    const { type, totalSpace, totalUsed, percent } = quota.value!
    return {
      used: `${gigabytes(totalUsed)}GB`,
      total: type === 1 ? '不限' : `${gigabytes(totalSpace)}GB`,
      percent: type === 2 || type === 4 ? '100%' : percent,
    }
  })

  // Type 3 is the one case with a computed remainder. Types 1 and 2 have no figure, and what is
  // left over shows 0 with the request to get more.
  const headline = computed(() => {
    const { type, totalSpace, totalUsed } = quota.value!
    if (type === 1) return { text: '免费期' }
    if (type === 2) return { text: '免费期结束，请开通更多空间' }
    return type === 3
      ? { figure: remainder(totalSpace, totalUsed), text: 'GB' }
      : { figure: 0, text: 'GB，请开通更多空间' }
  })

  const titleOf = (period: { startDate: string; endDate: string }) =>
    `免费空间（${period.startDate}—${period.endDate}）`

  // Running free periods come first, then the limited kinds in the order in which `limited` names
  // them. An empty kind yields an empty list, which `flatMap` drops, so it takes no row.
  const parts = computed(() => {
    const { freeSpace, chargeSpace, freeSizeSpace, awardSpace } = quota.value!
    const limited = { 空间流量: chargeSpace, '空间流量（注册有礼）': freeSizeSpace, '空间流量（推荐奖励）': awardSpace }
    return [
      ...freeSpace.map((period) => {
        const { used, percent } = period
        return { title: titleOf(period), last: '不限', used: `${used}GB`, total: '不限', percent }
      }),
      ...Object.entries(limited).flatMap(([title, part]) => (isEmptyPart(part) ? [] : { title, ...figuresOf(part) })),
    ]
  })

  // A past period shows what was used as its total: 3 used reads 3GB of 3GB, 100%, with 0GB left.
  // The result is undefined if the reply has no such list.
  const expired = computed(() =>
    quota.value!.outDateSpace?.map((period) => {
      const used = `${period.used}GB`
      return { title: titleOf(period), last: '0GB', used, total: used, percent: '100%' }
    }),
  )

  return { quota, hasFailed, load, whole, headline, parts, expired, showsExpired: ref(false) }
}
