import { showOver } from '@/app/overlays'
import OptionSheet from './OptionSheet.vue'

export interface Option<Id = unknown> {
  id: Id
  text: string
  /** What stands small beside the text; after a line break, beneath it. */
  note?: string
  /** A red tag after the text. */
  warning?: string
  /** States that stand small beneath the text; one that needs doing is red. */
  states?: { text: string; isOpen: boolean }[]
  /** The colour of a dot after the text, which tells apart options that read alike. */
  dot?: string
  /** It deletes or withdraws something, and is red. */
  danger?: boolean
  /** It can't be chosen; the note says why. */
  disabled?: boolean
}

/** Tells whether the option can be taken, once what has to be done for it is done; otherwise the sheet stays open. */
type Accept<Id> = (id: Id) => boolean | Promise<boolean>

/** Lets the user choose one of a few options; resolves with its id (a plain text is its own), or nothing on "取消". */
export function chooseOption<Text extends string>(
  title: string,
  options: readonly Text[],
  accept?: Accept<Text>,
): Promise<Text | undefined>
export function chooseOption<Id>(
  title: string,
  options: readonly Option<Id>[],
  accept?: Accept<Id>,
): Promise<Id | undefined>
export function chooseOption(
  title: string,
  options: readonly (string | Option)[],
  accept?: Accept<never>,
): Promise<unknown> {
  const rows = options.map((option) => (typeof option === 'string' ? { id: option, text: option } : option))
  return showOver(OptionSheet, { title, options: rows, accept })
}
