import { editText, type TextQuestion } from '@/component/sheets/editText'

interface SharedText extends Pick<TextQuestion, 'title' | 'heading' | 'placeholder'> {
  max: number
  /** Gives the text as it is stored by now. */
  ask: () => Promise<string>
  save: (text: string) => Promise<void>
}

/**
 * Lets a teacher change a long text that the lesson's other teachers change too. It opens as it is stored by now; what a
 * colleague stores meanwhile is shown before it is written over.
 */
export async function editSharedText({ ask, save, max, ...question }: SharedText) {
  let stored = await ask()
  return editText({
    ...question,
    kind: 'textarea',
    buttons: ['取消', '保存'],
    value: stored,
    // A longer one that is stored isn't cut.
    max: Math.max(max, stored.length),
    async check(text) {
      if (text === stored) return
      const before = stored
      stored = await ask()
      if (stored !== before && stored !== text)
        return `${question.title}已由其他老师修改为：\n${stored}\n请核对后再保存。`
      await save(text)
    },
  })
}
