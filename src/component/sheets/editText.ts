import { showOver } from '@/app/overlays'
import TextEditor from './TextEditor.vue'

type Problem = string | false | undefined

export interface TextQuestion {
  /** The field's name; the heading adds "修改". */
  title: string
  /** In place of the heading and the placeholder that the title gives. */
  heading?: string
  placeholder?: string
  /** In place of "取消" and "确定". */
  buttons?: [leave: string, confirm: string]
  value?: string | number | null
  /** The most characters; 99 unless given, 11 for a phone number, 10 for an amount. */
  max?: number
  /** A value that is too long loses its end once it is typed in; otherwise the user shortens it. */
  cutsOnTyping?: boolean
  kind?: 'text' | 'textarea' | 'number' | 'phone' | 'money'
  /**
   * What is wrong with the text, if anything: the user is told and can mend it, or starts again from the value after
   * `putBack`. Saving here keeps the editor open too if refused; false does so without a word.
   */
  check?: (text: string, putBack: () => void) => Problem | Promise<Problem>
}

/** Lets the user edit one text over the screen; resolves with the new text, or nothing on "取消". */
export const editText = (question: TextQuestion) => showOver<string>(TextEditor, question)
