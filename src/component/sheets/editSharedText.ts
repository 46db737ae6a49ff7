import { seenTexts } from '@/component/text/seenTexts'
import { editText, type TextQuestion } from './editText'

interface SharedText extends Omit<TextQuestion, 'value' | 'check'> {
  max: number
  /** The text as the screen shows it, where the editor needn't wait for the stored one. */
  value?: string
  /** Gives the text as it is stored by now. */
  ask: () => Promise<string>
  /** What is wrong with a text, if anything. */
  check?: (text: string) => string | undefined
  save: (text: string) => Promise<void>
}

/**
 * Lets a user change a text that colleagues change too, a long one unless `kind` says otherwise. What a colleague stores
 * meanwhile is shown before it is written over.
 */
export async function editSharedText({ max, value, ask, check, save, ...question }: SharedText) {
  const opened = value ?? (await ask())
  let stored: string | undefined = opened
  const texts = seenTexts()
  texts.add(opened)
  return editText({
    kind: 'textarea',
    buttons: ['取消', '保存'],
    ...question,
    value: opened,
    // A longer one that is stored isn't cut.
    max: Math.max(max, opened.length),
    async check(typed) {
      const problem = check?.(typed)
      if (problem || typed === stored) return problem
      stored = await ask()
      const unseen = texts.problemOf(question.title, stored, typed)
      if (unseen) return unseen
      // Not known until the reply has come.
      stored = undefined
      await save(typed)
    },
  })
}
