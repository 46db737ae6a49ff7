/*
 * One request fills the list. The opener's inputs just decide which rows `isCurrent` marks, and
 * `choosePS` is the screen's own `answer`, so the tapped row goes back as it was loaded.
 */
import { useScreen } from '@/app/history'
import { useLoaded } from '@/component/loading/useLoaded'
import type { PriceStandardRow } from '@/records/classPriceStand'
import { getLogin } from '@/service/remote/environment'
import { req } from '@/service/remote/requests'
import { isSame } from '@/service/text/listHelpers'

/** Lists the enabled fee standards and hands back the one that is tapped. */
export function choosePricestandardCtrl() {
  const { inputs, answer } = useScreen('choosePricestandard')
  // An id takes precedence over the name. By name alone, several standards can be current at once.
  const isCurrent = ({ id, name }: PriceStandardRow) => (inputs.id ? isSame(id, inputs.id) : name === inputs.spendName)

  const { value, hasFailed, load } = useLoaded(async () => {
    const { orgId } = getLogin
    const { classPriceStand } = await req('/pricestandard/getbyorg', { orgId })
    return classPriceStand.filter(({ isEnable }) => isEnable)
  })

  return { standards: value, hasFailed, load, isCurrent, choosePS: answer }
}
