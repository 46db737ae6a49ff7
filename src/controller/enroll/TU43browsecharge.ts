/*
 * Loads the charges and trial payments of one enrollment, splits each card's info text into lines
 * to show, and hands a tapped card on to its actions.
 */
import { useGoBack, useScreen } from '@/app/history'
import { offerChargeActions } from '@/component/fees/offerChargeActions'
import { useLoaded } from '@/component/loading/useLoaded'
import type { ChargeOverview } from '@/records/intake'
import { req } from '@/service/remote/requests'

function withLines(card: ChargeOverview) {
  // The arrears are the last part. Taking them off with pop keeps them out of the summary:
  // "a|b|历史欠费400元" gives the summary "a b" and the arrears "历史欠费400元".
  const segments = card.info.split('|')
  const arrears = card.info.includes('历史欠费') ? segments.pop() : undefined
  return { ...card, summary: segments.join(' '), arrears }
}

/** All charges of a student with their classes and payments, and what was paid for trial lessons. */
export function BrowsechargeCtrl() {
  const { inputs, finish } = useScreen('TU43browsecharge')
  useGoBack(() => finish())
  const { value, hasFailed, load } = useLoaded(async () => {
    const { chargeBrowse = {} } = await req('/charge/getchargebrowsebyenrollid', { enrollId: inputs.enrollId })
    return { cards: chargeBrowse.cardList?.map(withLines) ?? [], trials: chargeBrowse.tryChargeList ?? [] }
  })
  const operate = (card: ChargeOverview) => offerChargeActions(card, inputs, Number(card.cost) > 0)
  return { overview: value, hasFailed, load, operate }
}
