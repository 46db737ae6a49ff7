import { type Actions, Refused } from '../../context'
import { workRecord } from '../../rows/works'

export default {
  getWork({ id, type }, { store, memberOf }) {
    const post = (type === 2 ? store.classMessages : store.works).get(id)
    const ownClass = store.classes.get(store.classHours.get(post?.classhourId)?.classId)
    if (!post || !ownClass) throw new Refused('该内容已被删除')
    return { workRecord: workRecord(store, post, memberOf(ownClass.orgId)) }
  },
} satisfies Actions<'homepage'>
