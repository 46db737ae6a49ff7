import { useLoaded } from '@/component/loading/useLoaded'
import type { PriceStandardRow } from '@/records/classPriceStand'
import { pricestandard } from '@/service/handOver/bags'
import { answer, take } from '@/service/handOver/handOver'
import { data } from '@/service/handOver/scratchPad'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

/** As older records have it. */
interface Row extends PriceStandardRow {
  auditionPrice?: number
  coursePrice?: number
  preferencePolicy?: string
  times?: number
}

/**
 * Lists the enabled fee standards and hands back the one that is tapped. The current one is marked by the `id` that
 * the caller left in the bag, or by its name in `spendName`.
 */
export function choosePricestandardCtrl() {
  const current = pricestandard.id
  const spendName = take(data.jiaowu, 'spendName')
  const isCurrent = ({ id, name }: Row) => (current ? isSame(id, current) : name === spendName)

  const { value, hasFailed, load } = useLoaded(async () => {
    const { orgId } = getLogin
    const { classPriceStand } = await req<{ classPriceStand: Row[] }>('/pricestandard/getbyorg', { orgId })
    return classPriceStand.filter(({ isEnable }) => isEnable)
  })

  function choosePS({ id, name, auditionPrice, unitPrice, coursePrice, preferencePolicy, times }: Row) {
    Object.assign(pricestandard, { id, name, auditionPrice, unitPrice, coursePrice, preferencePolicy, times })
    return answer()
  }

  return { standards: value, hasFailed, load, isCurrent, choosePS }
}
