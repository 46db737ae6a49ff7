import { ask, back, useScreen } from '@/app/history'
import { settings } from '@/app/settings'
import type { ChosenRelation } from '@/screens/studentPickers'

const closest = (word: string, selectparrole: string, parroleSex: ChosenRelation['parroleSex'], picture: string) => ({
  word,
  img: `${settings.appFiles}headIco/parent/${picture}.png`,
  relation: { selectparrole, parroleSex },
})

const closestRelations = [
  closest('爷爷', '爷爷', '男', 'grandfather'),
  closest('爸比', '爸爸', '男', 'father'),
  closest('奶奶', '奶奶', '女', 'grandmother'),
  closest('外公', '外公', '男', 'grandfather2'),
  closest('妈咪', '妈妈', '女', 'mother'),
  closest('外婆', '外婆', '女', 'grandmother2'),
]

/** Lets the user say how a parent is related to a student: one of the six closest relations, or a further one. */
export function SelectparroleCtrl() {
  const { answer } = useScreen('selectparrole')

  async function chooseFurther() {
    const relation = await ask('select_more_role')
    if (relation) await answer(relation)
  }

  return { closestRelations, step_next: answer, chooseFurther, cancel: back }
}
