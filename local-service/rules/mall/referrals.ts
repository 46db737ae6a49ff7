import type { Id } from '../../records'
import type { Store } from '../../store'

export const gigabytesForReferral = 5

/** Accepted in place of an institution's code: the operator's own, and that of the app stores' reviewers. */
export const generalCodes = ['00000000', '46139852']

/** A teacher joins by this code, and an institution names its inviter by it. */
export const orgWithCode = (store: Store, code: string) => store.orgs.find(({ inviteCode }) => inviteCode === code)

/** The space that an institution has earned by inviting others. */
export const awardedGigabytes = (store: Store, orgId: Id) =>
  store.orgs.filter(({ inviterOrgId }) => inviterOrgId === orgId).length * gigabytesForReferral
