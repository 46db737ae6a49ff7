import { showOver } from '@/app/overlays'
import OptionSheet from './OptionSheet.vue'

export interface Option<Id = unknown> {
  id: Id
  text: string
  /** What stands small beside the text. */
  note?: string
}

/** Lets the user choose one of a few options; resolves with its id (a plain text is its own), or nothing on "取消". */
export function chooseOption<Text extends string>(title: string, options: readonly Text[]): Promise<Text | undefined>
export function chooseOption<Id>(title: string, options: readonly Option<Id>[]): Promise<Id | undefined>
export function chooseOption(title: string, options: readonly (string | Option)[]): Promise<unknown> {
  const rows = options.map((option) => (typeof option === 'string' ? { id: option, text: option } : option))
  return showOver(OptionSheet, { title, options: rows })
}
