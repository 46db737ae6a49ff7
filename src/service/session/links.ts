import { currentScreen, enter, go, type Opening, showAddress } from '@/app/history'
import { shortToast } from '@/app/prompts'
import { matchAddress } from '@/app/routes'
import { findState, formAddress, hasNeeds } from '@/app/states'
import { getLogin } from '@/service/remote/environment'

function refuse(word = '无法打开该页面'): false {
  shortToast(word)
  showAddress()
  return false
}

/**
 * Opens a state that is named from outside the app: by a push, a slide, a reply or a link. Answers whether it can be
 * opened; otherwise, or for the sake of unsaved input, the user stays where they were.
 */
export async function openNamed(
  name: string,
  inputs: Record<string, unknown> = {},
  opening?: Opening,
): Promise<boolean> {
  const state = await findState(name)
  if (!state) return false
  if (!state.isPublic && !getLogin.ticket) return refuse('请先登录')
  if (!hasNeeds(state, inputs)) return refuse()
  await enter(name, inputs, opening)
  return true
}

/** Opens the state that an address names; the login screen when none matches. */
export async function followLink(address: string): Promise<void> {
  const shown = currentScreen.value
  if (shown && formAddress(shown.state, shown.inputs) === address) return showAddress()
  try {
    const match = matchAddress(address)
    await (match ? openNamed(match.state.name, match.inputs, { interrupts: true }) : go('login'))
  } catch (error) {
    if (!(error instanceof URIError)) throw error
    refuse()
  }
}
