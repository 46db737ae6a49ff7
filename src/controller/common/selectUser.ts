import { computed, ref } from 'vue'
import { getCamelChars } from '@/service/text/pinyin'

const samples = {
  1: `Abby adam Alice Amy Ben Bella Carl Cindy Daisy David Ella Eric Fiona Frank Grace Henry Ivy Jack Jenny Kate Leo Lily
    Mia Nick Olivia Peter Rose Sam Tina Vera Wendy Zoe 张一诺 李思远 王子涵 陈雨桐 刘浩然 赵欣怡 孙嘉乐 周可馨 吴俊熙 郑诗琪`,
  2: `Anna Bruce Clara Diana Emma George Helen Iris James Kevin Laura Mark Nancy Oscar Paul Quinn
    安老师 白老师 丁老师 冯老师 高老师 何老师`,
  3: 'Alan Betty Colin Doris Ruth Simon Tom Una Xavier Yvonne 马妈妈 钱爸爸 唐奶奶 许爷爷',
}

/** The capital letter that a name stands under; "num" for a digit, nothing for any other sign. */
export function groupOf(name: string): string | undefined {
  const initial = getCamelChars(name[0]).toUpperCase()
  if (/^\d/.test(initial)) return 'num'
  return /^[A-Z]/.exec(initial)?.[0]
}

/** A demonstration of a list with an alphabet beside it. */
export function selectCtrl() {
  const people = Object.entries(samples)
    .flatMap(([type, names]) => names.split(/\s+/).map((name) => ({ name, type, tag: groupOf(name) ?? '' })))
    .filter(({ tag }) => tag.length === 1)
    .sort((a, b) => a.tag.localeCompare(b.tag))
  const type = ref('1')
  return { type, rows: computed(() => people.filter((person) => person.type === type.value)) }
}
