/*
 * Keeps two sets of words for an institution: labels for students, and categories for why a
 * student was lost. Reading takes membership, while changing takes a tag that differs between the
 * two sets. They also differ on deletion: a label in use is refused, a category is removed
 * regardless.
 */
import { type Actions, Refused } from '../../context'
import type { StudentLabel } from '../../records'
import { studentRecordTags } from '../../rules/staff/rights'
import { ownEnrollment } from '../../rules/students/students'
import type { Store } from '../../store'

const isUsed = (store: Store, { id, orgId }: StudentLabel) =>
  store.enrollments.where('orgId', orgId).some(({ labelIds }) => labelIds?.includes(id))

export default {
  getStuLabels({ orgId }, { store, memberOf }) {
    memberOf(orgId)
    const labels = store.studentLabels.where('orgId', orgId)
    return { labels: labels.map((label) => ({ id: label.id, name: label.name, use: isUsed(store, label) })) }
  },

  setStuLabels({ enrollId, labels }, context) {
    const enrollment = ownEnrollment(context, enrollId)
    context.requireTag(enrollment.orgId, ...studentRecordTags)
    // Duplicates are merged before counting, so six ids with one repeated still fit the limit of
    // 5.
    const labelIds = [...new Set(labels)]
    if (labelIds.length > 5) throw new Refused('学员标签最多同时选择5个')
    // An unknown id is refused like a label of another institution.
    if (labelIds.some((id) => context.store.studentLabels.get(id)?.orgId !== enrollment.orgId)) {
      throw new Refused('该标签已被删除')
    }
    // Replaces the whole set, so an empty list removes all labels.
    enrollment.labelIds = labelIds
    return { result: true }
  },

  addStuLabel({ orgId, label: name }, { store, requireTag }) {
    requireTag(orgId, ...studentRecordTags)
    const labels = store.studentLabels.where('orgId', orgId)
    // The 50th label is accepted and the 51st refused.
    if (labels.length >= 50) throw new Refused('最多可设置50个标签')
    if (labels.some((label) => label.name === name)) throw new Refused('此标签已存在，请勿重复添加！')
    return { id: store.studentLabels.add({ orgId, name }).id }
  },

  delStuLabel({ orgId, label: name }, { store, requireTag }) {
    requireTag(orgId, ...studentRecordTags)
    const label = store.studentLabels.where('orgId', orgId).find((each) => each.name === name)
    if (!label) throw new Refused('该标签已被删除')
    // Without this check, enrolments would keep the id of a label that is gone.
    if (isUsed(store, label)) throw new Refused('该标签已被其他学员使用，不可删除！')
    return { result: store.studentLabels.remove(label.id) }
  },

  getRunOffTagList({ orgId }, { store, memberOf }) {
    memberOf(orgId)
    return { runOffTags: store.runOffTags.where('orgId', orgId).map(({ id, content }) => ({ id, content })) }
  },

  addRunOffTag({ orgId, content }, { store, requireTag }) {
    requireTag(orgId, 'check_enroll')
    const taken = store.runOffTags.where('orgId', orgId).map((tag) => tag.content)
    if (taken.length >= 10) throw new Refused('最多可设置10个类别')
    // 无标签 and 不限 are reserved: a status change reads the first as no category, so a stored one of
    // that name would be ambiguous.
    if ([...taken, '无标签', '不限'].includes(content)) throw new Refused('此类别已存在，请勿重复添加！')
    return { id: store.runOffTags.add({ orgId, content }).id }
  },

  /** The students who had the category have none afterwards. */
  delRunOffTag({ orgId, runOffTagId }, { store, requireTag }) {
    requireTag(orgId, 'check_enroll')
    if (store.runOffTags.get(runOffTagId)?.orgId !== orgId) throw new Refused('该类别已被删除')
    return { result: store.runOffTags.remove(runOffTagId) }
  },
} satisfies Actions<'newEnroll'>
