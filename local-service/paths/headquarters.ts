import type { Action } from '../context'

export default {
  /** Whether the institution works with a headquarters, and the caller may see its courseware. */
  getIsHeadquarters({ orgId }, { store, memberOf }) {
    const member = memberOf(orgId)
    const { coursewareTeacherIds } = store.orgs.get(member.orgId)!
    return { result: coursewareTeacherIds !== undefined, grant: coursewareTeacherIds?.includes(member.id) ?? false }
  },
} satisfies Record<string, Action>
