import { type Action, Refused } from '../context'

export default {
  getbyorgteacherid({ orgTeacherId }, { store, memberOf }) {
    const asked = store.orgTeachers.get(orgTeacherId)
    if (!asked) throw new Refused('该老师不存在')
    memberOf(asked.orgId)
    return {
      grant: Object.fromEntries(asked.tags.map((tag) => [tag, true])),
      dismissTag: asked.isDismissed,
      isKaoJiAdmin: asked.isKaoJiAdmin,
    }
  },
} satisfies Record<string, Action>
