import { shallowReactive } from 'vue'
import { showAlert } from '@/app/prompts'
import type { Id } from '@/records/id'

const most = 10

/** Up to ten things to search the feed by, in the order of their choice; they stay chosen while a filter hides them. */
export function useFeedChoice<Row>(what: string, keyOf: (row: Row) => Id, before: Row[] = []) {
  const chosen: Row[] = shallowReactive(before)
  const placeOf = (row: Row) => chosen.findIndex((each) => String(keyOf(each)) === String(keyOf(row)))

  function toggle(row: Row) {
    const place = placeOf(row)
    if (place >= 0) chosen.splice(place, 1)
    else if (chosen.length < most) chosen.push(row)
    else return showAlert(`最多同时搜索${most}个${what}`)
  }

  return { chosen, isChosen: (row: Row) => placeOf(row) >= 0, toggle }
}
