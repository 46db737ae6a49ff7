/*
 * Answers with the gigabytes awarded to the organisation of the caller's membership.
 */
import type { Actions } from '../../context'
import { awardedGigabytes } from '../../rules/mall/referrals'

export default {
  getAwardNum: ({ orgId }, { store, memberOf }) => ({ num: awardedGigabytes(store, memberOf(orgId).orgId) }),
} satisfies Actions<'storageOrg'>
