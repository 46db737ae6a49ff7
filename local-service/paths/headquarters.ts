import type { Actions } from '../context'

export default {
  getIsHeadquarters({ orgId }, { store, memberOf }) {
    const member = memberOf(orgId)
    const { coursewareTeacherIds } = store.orgs.get(member.orgId)!
    return { result: coursewareTeacherIds !== undefined, grant: coursewareTeacherIds?.includes(member.id) ?? false }
  },
} satisfies Actions<'headquarters'>
