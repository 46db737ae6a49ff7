/*
 * Answers questions about the teachers of one institution: who matches a filter, and who has the
 * key posts. Filters by kind go through heldTags, since area tags are derived, while posts are
 * looked up in the stored tags. It also checks names before they are used, and changes nothing in
 * the store.
 */
import type { KeyPosts } from '@/records/orgTeacher'
import { Refused } from '../../context'
import type { OrgTeacher } from '../../records'
import type { Store } from '../../store'
import { heldTags, managerTags } from './rights'

const academicAffairs = ['jiaowu_tag']
const teaching = ['jiaoxue_tag']
const enrolment = ['zhaosheng_tag']

/** What the lists of teachers are filtered by; one of the tags is enough. */
const tagsOf: Record<string, string[]> = {
  管理权限: managerTags,
  教务权限: academicAffairs,
  教学权限: teaching,
  招生权限: enrolment,
  管理老师: managerTags,
  '教务老师-不限': academicAffairs,
  '教务老师-所有班级': ['jiaowu_all_tag'],
  '教务老师-任课班级': ['jiaowu_self_tag'],
  教学老师: teaching,
  '招生老师-不限': enrolment,
  '招生老师-所有学员': ['check_enroll'],
  '招生老师-分配学员': ['zs_trace_tag'],
  '招生老师-主课学员': ['zs_class_tag'],
  总部教务老师: academicAffairs,
  总部教学老师: teaching,
}

interface Filter {
  orgId: number
  /** A permission area or a kind of teacher; any other text takes all. */
  kind?: string
  status?: '在职老师' | '离职老师'
  /** Matched against name and alias. */
  text?: string
}

/** Teachers of an institution in the order of their names. */
export function teachersOf(store: Store, { orgId, kind = '', status, text = '' }: Filter): OrgTeacher[] {
  // Undefined for a text that isn't in the table, which switches the filter by tags off.
  const tags = tagsOf[kind]
  const wanted = text.trim().toLowerCase()
  // Without a status, working and dismissed teachers are both taken. The bar between name and
  // alias stops a match from running across them: "ina" doesn't find Li with the alias Na.
  return store.orgTeachers
    .filter(
      (teacher) =>
        teacher.orgId === orgId &&
        (!tags || tags.some((tag) => heldTags(teacher).includes(tag))) &&
        (!status || teacher.isDismissed === (status === '离职老师')) &&
        `${teacher.name}|${teacher.aliasname}`.toLowerCase().includes(wanted),
    )
    .sort((a, b) => a.name.localeCompare(b.name, 'zh-CN'))
}

export function checkTeacherNames({ name, aliasName }: { name: string; aliasName: string }): void {
  if (!name.trim()) throw new Refused('请输入老师姓名')
  if (!aliasName.trim()) throw new Refused('请输入老师昵称')
  // Counts the text as sent, outer spaces included: 20 characters pass, but 20 and a trailing
  // space are refused.
  if (name.length > 20 || aliasName.length > 20) throw new Refused('字数请不要超过20字')
}

export function keyPosts(store: Store, orgId: number): KeyPosts {
  // Takes the first match, which suffices as movePost leaves a post with one holder. A vacant post
  // still gets a value, so all four keys are filled.
  const holderOf = (tag: string) =>
    store.orgTeachers.find((each) => each.orgId === orgId && !each.isDismissed && each.tags.includes(tag))?.id ?? ''
  return {
    xiaoZhangId: holderOf('boss_tag'),
    zhiXingXiaoZhangId: holderOf('ceo_tag'),
    zhaoShengZhuanHuaZhuGuanId: holderOf('salesleader_tag'),
    genZhongHuiFangZhuGuanId: holderOf('traceleader_tag'),
  }
}
