/*
 * Stores the groups of ready phrases for one school, each with a list of good and a list of bad
 * ones.
 */
import type { Org, PhraseGroup } from '../records'
import type { Store } from '../store'

const groups: [PhraseGroup['section'], title: string, good: string, bad: string][] = [
  ['课堂表现', '专注力', '听讲专心 全程投入 能独立完成', '容易走神 需要老师提醒'],
  ['课堂表现', '互动', '积极发言 乐于帮助同学 敢于展示自己', '有些害羞 发言还不够主动'],
  ['课堂表现', '习惯', '主动收拾用具 遵守课堂约定', '用具没有带齐'],
  ['专业评价', '基本功', '基本功扎实 细节处理到位 进步明显', '基本功还需巩固 完成得有些匆忙'],
  ['专业评价', '创造力', '想象力丰富 很有自己的想法', '可以更大胆地尝试'],
]

export function seedPhrases(store: Store, { id: orgId }: Org) {
  for (const [section, title, good, bad] of groups) {
    // A space separates two phrases, so no phrase may contain one; the first good text becomes
    // three entries.
    store.phraseGroups.add({ orgId, section, title, goodList: good.split(' '), badList: bad.split(' ') })
  }
}
