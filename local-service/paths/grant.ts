import { type Action, Refused } from '../context'

/** The tags of whole areas, which nobody is given by themselves: they come with any right in the area. */
const areas: Record<string, string[]> = {
  jiaowu_tag: ['jiaowu_all_tag', 'jiaowu_self_tag'],
  kebiao_tag: ['kb_all_tag', 'kb_class_tag'],
  zhaosheng_tag: ['check_enroll', 'zs_trace_tag', 'zs_class_tag'],
}

export default {
  getbyorgteacherid({ orgTeacherId }, { store, memberOf }) {
    const asked = store.orgTeachers.get(orgTeacherId)
    if (!asked) throw new Refused('该老师不存在')
    memberOf(asked.orgId)
    const ofAreas = Object.keys(areas).filter((area) => areas[area].some((tag) => asked.tags.includes(tag)))
    return {
      grant: Object.fromEntries([...asked.tags, ...ofAreas].map((tag) => [tag, true])),
      dismissTag: asked.isDismissed,
      isKaoJiAdmin: asked.isKaoJiAdmin,
    }
  },
} satisfies Record<string, Action>
