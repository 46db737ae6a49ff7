import { editText, type TextQuestion } from '@/component/sheets/editText'
import { unseenText } from './unseenText'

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
  let seen = value ?? (await ask())
  return editText({
    kind: 'textarea',
    buttons: ['取消', '保存'],
    ...question,
    value: seen,
    // A longer one that is stored isn't cut.
    max: Math.max(max, seen.length),
    async check(typed) {
      const problem = check?.(typed)
      if (problem || typed === seen) return problem
      const stored = await ask()
      const unseen = unseenText(question.title, { seen, stored, typed })
      seen = stored
      if (unseen) return unseen
      await save(typed)
    },
  })
}
