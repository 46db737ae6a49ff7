import type { Actions } from '../context'
import type { TrialPack } from '../records'
import { offeredTrialPack } from '../rows/trials'
import { ownHours } from '../rules/recruitment/trialBookings'
import { priceOf } from '../rules/recruitment/trialCharges'

export default {
  /** The packs of standards in use; for class hours those that cover any of them, and first those that cover most. */
  getTryCoursePack({ orgId, classhourIds = [] }, context) {
    const { store } = context
    const wanted = ownHours(context, orgId, classhourIds).map((hour) => priceOf(store, hour).standardId)
    const covered = ({ shares }: TrialPack) =>
      wanted.filter((id) => shares.some(({ standardId }) => standardId === id)).length
    const tryCoursePackList = store.trialPacks
      .where('orgId', orgId)
      .filter(({ shares }) => shares.some(({ standardId }) => store.priceStandards.get(standardId)!.isEnable))
      .filter((pack) => !wanted.length || covered(pack))
      .sort((a, b) => covered(b) - covered(a))
      .map((pack) => offeredTrialPack(store, pack))
    return { tryCoursePackList }
  },
} satisfies Actions<'tryClshPackage'>
