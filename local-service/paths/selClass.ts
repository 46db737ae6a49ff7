/*
 * Lists the classes that can be selected in an organisation and the paid selections that still
 * wait there. Both methods require the check_enroll tag first and share waitingIn, so
 * noWriteoffNum equals the length of stuList for the same data.
 */
import { dateToStr } from '@/service/values/days'
import type { Actions } from '../context'
import type { Id } from '../records'
import { selectableClass, waitingSelection } from '../rows/classSelection'
import { isSelectable, paidSelections } from '../rules/classes/classSelection'
import type { Store } from '../store'

const waitingIn = (store: Store, orgId: Id) => paidSelections(store, orgId).filter(({ state }) => state === '未核销')

export default {
  /** A class that was closed stays listed while a selection of it waits. */
  getClassList({ orgId }, { store, now, requireTag }) {
    requireTag(orgId, 'check_enroll')
    const today = dateToStr(now)
    const waiting = waitingIn(store, orgId)
    // A waiting selection without classIds keeps no closed class in the list, yet it still counts
    // in noWriteoffNum.
    const classList = store.classes
      .where('orgId', orgId)
      .filter((each) => isSelectable(each, today) || waiting.some(({ classIds }) => classIds?.includes(each.id)))
      .map((each) => selectableClass(store, each, today))
    return { classList, noWriteoffNum: waiting.length }
  },

  getNoWriteoffStuList({ orgId }, { store, requireTag }) {
    requireTag(orgId, 'check_enroll')
    return { stuList: waitingIn(store, orgId).map((payment) => waitingSelection(store, payment)) }
  },
} satisfies Actions<'selClass'>
