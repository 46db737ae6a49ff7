import { type Actions, Refused } from '../context'
import { isReviewer } from '../rules/ratings'
import { heldTags } from '../rules/rights'

export default {
  getbyorgteacherid({ orgTeacherId }, { store, memberOf, teacher }) {
    const asked = store.orgTeachers.get(orgTeacherId)
    if (!asked) throw new Refused('该老师不存在')
    // Who has left can still learn of it.
    if (asked.teacherId !== teacher?.id) memberOf(asked.orgId)
    return {
      grant: Object.fromEntries(heldTags(asked).map((tag) => [tag, true])),
      dismissTag: asked.isDismissed,
      isKaoJiAdmin: asked.isKaoJiAdmin,
    }
  },

  isclassteacher({ orgId, userId }, { memberOf, requireSelf }) {
    requireSelf(userId)
    const member = memberOf(orgId)
    return { isClassTeacher: isReviewer(member) ? 2 : Number(member.tags.includes('jiaoxue_tag')) }
  },
} satisfies Actions<'grant'>
