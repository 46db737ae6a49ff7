import { reactive } from 'vue'

/** Text of a prompt: names typed by parents end up in it, so it is shown as it stands, never as markup. */
export type PromptText =
  string | (string | { text: string; open: () => unknown } | { warning: string } | { note: string })[]

export interface Prompt {
  title?: string
  text: PromptText
  buttons: string[]
  /** A box to tick below the text; the asker reads `isTicked` afterwards. */
  box?: { label: string; isTicked: boolean }
  /** Closes the prompt unanswered. */
  signal?: AbortSignal
  /** The question is the app's, not the shown screen's. */
  outlastsScreen?: boolean
}

export interface OpenPrompt extends Prompt {
  id: number
  answered: Promise<string | undefined>
  answer(button: string | undefined): void
}

export const openPrompts = reactive<OpenPrompt[]>([])
let prompts = 0

/**
 * Shows a prompt over those that are open already; resolves with the text of the button that was tapped. A question
 * closes when its screen is no longer shown, and resolves with nothing: act only on the button that means yes.
 */
export function prompt(options: Prompt): Promise<string | undefined> {
  const id = ++prompts
  let resolve: (button: string | undefined) => void
  const answered = new Promise<string | undefined>((answer) => {
    resolve = answer
  })
  const answer = (button: string | undefined) => {
    const position = openPrompts.findIndex((open) => open.id === id)
    if (position >= 0) openPrompts.splice(position, 1)
    resolve(button)
  }
  options.signal?.addEventListener('abort', () => answer(undefined))
  openPrompts.push({ ...options, id, answer, answered })
  return answered
}

/** A message, which has one button, stays until it is read. */
export function cancelQuestions(): void {
  const questions = openPrompts.filter(({ buttons, outlastsScreen }) => buttons.length > 1 && !outlastsScreen)
  for (const { answer } of questions) answer(undefined)
}

const confirm = '确定'
const cancel = '取消'

/** The general message. Several requests can be refused for the same reason: it is told once. */
export async function showAlert(text: PromptText) {
  const same = openPrompts.find((open) => open.text === text && open.buttons.length === 1)
  await (same?.answered ?? prompt({ title: '提示', text, buttons: [confirm] }))
}

/** A message without a title. */
export async function Alert(text: PromptText, button = confirm) {
  await prompt({ text, buttons: [button] })
}

/** A two-way question; answers with the text of the button that was tapped. */
export function checkAlert(text: PromptText, first?: string, second?: string, title?: string) {
  return prompt({ title: title || '友情提示', text, buttons: [first || confirm, second || cancel] })
}

export async function checkAlert2(text: PromptText): Promise<boolean> {
  return (await checkAlert(text, cancel, confirm)) === confirm
}

/** Asks before something is deleted or left. */
export async function confirmAlert(text: PromptText): Promise<boolean> {
  return (await checkAlert(text, cancel, confirm, '确认提示')) === confirm
}

/** No screen calls this at present. */
export async function pwdAlert(text: PromptText) {
  await prompt({ title: '密码提示', text, buttons: [confirm] })
}

/** Words in passing. Each place shows the last one: the middle that of a deed, the bottom mostly that of a failed load. */
export const toast = reactive({ middle: '', bottom: '' })
type Place = keyof typeof toast
const toastEnds: Partial<Record<Place, ReturnType<typeof setTimeout>>> = {}

export function shortToast(message: string, place: Place = 'middle') {
  toast[place] = message
  clearTimeout(toastEnds[place])
  toastEnds[place] = setTimeout(() => {
    toast[place] = ''
  }, 2000)
}
