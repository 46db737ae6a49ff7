/*
 * Lets the founder of an institution join it with their own teacher record and returns the new
 * membership's id.
 */
import { type Action, Refused } from '../context'
import { joinWithAllRights } from '../rules/members'

export default {
  /** Whoever registered an institution joins it as its headmaster. */
  orgaddteacherbyorgidandteacherid({ orgId, teacherId }, { store, user, teacher }) {
    const org = store.orgs.get(orgId)
    // Number lets the id arrive as text, so '12' matches 12. An unknown institution or a missing
    // teacher record ends in the same refusal.
    if (org?.headMasterId !== user.id || teacher?.id !== Number(teacherId)) {
      throw new Refused('只有机构的创建者可以直接加入')
    }
    return { id: joinWithAllRights(store, org.id, teacher).id }
  },
} satisfies Record<string, Action>
