import { type Actions, Refused } from '../context'
import { heldTags } from '../rules/rights'

export default {
  getbyorgteacherid({ orgTeacherId }, { store, memberOf }) {
    const asked = store.orgTeachers.get(orgTeacherId)
    if (!asked) throw new Refused('该老师不存在')
    memberOf(asked.orgId)
    return {
      grant: Object.fromEntries(heldTags(asked).map((tag) => [tag, true])),
      dismissTag: asked.isDismissed,
      isKaoJiAdmin: asked.isKaoJiAdmin,
    }
  },
} satisfies Actions<'grant'>
