import { back, useScreen } from '@/app/history'

/** By turns a man's and a woman's. */
const relations = '伯父 伯母 叔叔 阿姨 舅舅 舅妈 姨父 姨妈 姑父 姑姑 哥哥 姐姐 弟弟 妹妹 干爸 干妈'.split(' ')

/** The relations beyond the six closest; a grown-up student answers for "自己". */
export function select_more_roleCtrl() {
  const { answer } = useScreen('select_more_role')
  const step_next = (relation: string) =>
    answer({ selectparrole: relation, parroleSex: relations.indexOf(relation) % 2 === 1 ? '女' : '男' })
  return { relations, step_next, back }
}
