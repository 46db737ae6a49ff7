import type { OrgTeacher } from '../../records'

/** The tags of whole areas, which nobody is given by themselves: they come with any right in the area. */
const areas: Record<string, string[]> = {
  jiaowu_tag: ['jiaowu_all_tag', 'jiaowu_self_tag'],
  kebiao_tag: ['kb_all_tag', 'kb_class_tag'],
  zhaosheng_tag: ['check_enroll', 'zs_trace_tag', 'zs_class_tag'],
}

/** What a member may do in the institution, with the areas that it lies in. */
export const heldTags = ({ tags }: OrgTeacher): string[] => [
  ...tags,
  ...Object.keys(areas).filter((area) => areas[area].some((tag) => tags.includes(tag))),
]

export const managerTags = ['boss_tag', 'ceo_tag', 'guanli_tag']

/** Who is shown the recruitment tab, and with it the pay code and the record of new students. */
export const recruitingTags = [...managerTags, 'zhaosheng_tag']

/** Who may open a student's record, and keep its follow-ups, labels and other fees. */
export const studentRecordTags = [...recruitingTags, 'jiaowu_tag', 'check_stu']

/** Who may take and pay back tuition. */
export const cashierTags = ['zhaosheng_tag', 'jiaowu_tag', 'guanli_tag', 'gl_finance_tag']

export const isManager = ({ tags }: OrgTeacher) => managerTags.some((tag) => tags.includes(tag))
